namespace Hollowmere.Ui;

/// <summary>The spots of a hunt in columns, the ways between them, and the engine that travels along these.</summary>
public sealed class HuntMap : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _linesParent = null!;
    [Wire] UiRect _spotsParent = null!;
    [Wire] MapLineBehaviour _linePrefab = null!;
    [Wire] MapSpotView _spotPrefab = null!;
    [Wire] UiRect _positionMarker = null!;
    [Wire] float _moveDuration = 0.7f;

    (Vector2 From, Vector2 To, float Share, Action? Then) _move;

    public bool IsMoving => _move.Then != null;

    /// <summary>Shows a map. If there is none, nothing is drawn.</summary>
    public void Init(TreasureHuntData hunt, MapData? map, Action<SpotData> onClicked)
    {
        Context.Pool.ReturnChildren(_linePrefab, _linesParent);
        Context.Pool.ReturnChildren(_spotPrefab, _spotsParent);
        _move = default;
        _positionMarker.SetActive(map?[hunt.CurrentSpotId] != null);
        if (map?[hunt.CurrentSpotId] is not { } current) return;
        _positionMarker.AnchoredPosition = PlaceOf(current);
        foreach (var spot in map.Spots.Values.OrderByDescending(spot => PlaceOf(spot).Y))  // the near ones stand before the far ones
        {
            Context.Pool.Retrieve(_spotPrefab, _spotsParent)!.Init(hunt, spot, PlaceOf(spot), LookOf(hunt, spot, current), onClicked);
            foreach (var target in spot.OutputPins)
                Context.Pool.Retrieve(_linePrefab, _linesParent)!.Init(PlaceOf(spot), PlaceOf(target), LookOf(hunt, spot, target, current));
        }
    }

    public void MoveTo(SpotData spot, Action then) => _move = (_positionMarker.AnchoredPosition, PlaceOf(spot), 0, then);

    protected override void EveryFrame()
    {
        if (_move.Then is not { } then) return;
        float share = _move.Share = Math.Min(1, _move.Share + Clock.Delta / _moveDuration);
        _positionMarker.AnchoredPosition = Vector2.Lerp(_move.From, _move.To, share * share * (3 - 2 * share));
        if (share < 1) return;
        _move = default;
        then();
    }

    /// <summary>Returns the position of a spot, measured from the map's middle. The map fills all the room that it has.</summary>
    Vector2 PlaceOf(SpotData spot)
    {
        var cells = new Vector2(spot.Map.Size.X, spot.Map.Size.Y);
        var share = (new Vector2(spot.Position.X, spot.Position.Y) + new Vector2(0.5f)) / cells - new Vector2(0.5f);
        return share * _spotsParent.Size * new Vector2(1, -1);
    }

    static string LookOf(TreasureHuntData hunt, SpotData spot, SpotData current)
    {
        if (spot.Equals(current)) return "Here";
        if (current.HasOutboundConnection(spot.Id)) return "Next";
        if (spot.Position.X > current.Position.X) return "Normal";
        return hunt.IsVisited(spot.Id) ? "Visited" : "Unused";
    }

    static string LookOf(TreasureHuntData hunt, SpotData from, SpotData to, SpotData current)
    {
        if (from.Equals(current)) return "Next";
        if (from.Position.X > current.Position.X) return "Normal";
        return hunt.IsVisited(from.Id) && hunt.IsVisited(to.Id) ? "Visited" : "Unused";
    }
}

public sealed class MapLineBehaviour : Behaviour
{
    [Wire] StateMachineComponent _looks = null!;

    public void Init(Vector2 from, Vector2 to, string look)
    {
        var (rect, way) = (Object.Rect!, to - from);
        rect.AnchoredPosition = (from + to) / 2;
        rect.SizeDelta = rect.SizeDelta with { X = way.Length() };
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        _looks.SetState(look);
    }
}

public sealed class MapSpotView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _iconImage = null!;
    [Wire] Text _nameText = null!;
    [Wire] Button _mainButton = null!;
    [Wire] Image _priceIcon = null!;
    [Wire] Text _priceText = null!;
    [Wire] UiRect _awaited = null!;
    [Wire] StateMachineComponent _looks = null!;
    [Wire] float _nextScale = 1.2f;

    public void Init(TreasureHuntData hunt, SpotData spot, Vector2 place, string look, Action<SpotData> onClicked)
    {
        Object.Rect!.AnchoredPosition = place;
        Context.Assets.LoadSprite(_iconImage, spot.Definition);
        Context.Assets.LoadArticleSprite(_priceIcon, hunt.Definition.Price);
        _nameText.Value = Context.AppendDebugId(spot.Definition.NameLocaKey.Translate(), spot.Definition.Id);
        _priceText.Value = $"{hunt.Definition.Price.Amount}";
        _awaited.SetActive(hunt.AssignedCommodities.Any(id => Context.Definitions.Get<CommodityDefinition>(id).MapSpotId == spot.Id));
        _mainButton.SetOnClickListener(() => onClicked(spot));
        _looks.SetState(look);
        _iconImage.Transform.LocalScale = new(look == "Next" ? _nextScale : 1);
    }
}

/// <summary>One commodity of the run, on board or delivered.</summary>
public sealed class MapCommodityBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _mainImage = null!, _iconImage = null!;
    [Wire] Text _spotText = null!;
    [Wire] UiRect _delivered = null!;

    public void Init(CommodityDefinition definition, string ticketSpriteId, bool isDelivered)
    {
        Context.Assets.LoadSprite(_mainImage, ticketSpriteId);
        Context.Assets.LoadSprite(_iconImage, definition.SpriteId);
        _spotText.Value = (definition.Spot?.NameLocaKey).Translate();
        _delivered.SetActive(isDelivered);
    }
}
