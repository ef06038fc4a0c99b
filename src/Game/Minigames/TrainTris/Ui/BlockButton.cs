namespace Hollowmere.Minigames;

/// <summary>A place of the tray. Its block is dragged from here: flat while it is over the tray, as crates once it is above.</summary>
public sealed class BlockButton : OrvelKestraBehavior<PresentationContext>,
    IDragBegin, IDrag, IDragEnd, IDrop, IPointerClick, IPointerEnter, IPointerExit
{
    const float LiftedAlpha = 0.25f, PreviewAlpha = 0.5f, ReturnTime = 0.2f, DiscardTime = 0.25f;

    [Wire] BlockSlot _place;
    [Wire] UITileGrid _tileGrid = null!;
    [Wire] CanvasGroup _gridCanvasGroup = null!;
    [Wire] SceneObject _saveGlow = null!, _discardGlow = null!, _lock = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] ConsumableOptionButton _consumableOption = null!;

    /// <summary>From where its blocks move up.</summary>
    [Wire] BlockButton? _source;

    UiRect _tray = null!;
    UITileGrid _ghost = null!;
    TrainTrisGameManager _game = null!;
    TrainTrisYard _yard = null!;
    TrainTrisBlock? _dragged;
    Int2? _corner;
    Tween? _return, _discard;
    Vector2? _rest;
    int _dealt;

    bool CanDiscard => _game.CanUse(_place) && _game.IsConsumableActive(TrainTrisConsumableCategory.Discard);
    string Hint => _place == BlockSlot.Next ? "packing.hint.next" : _game[_place] == null ? "packing.hint.save" : "packing.hint.drag";

    /// <summary>The ghost follows the pointer over the tray.</summary>
    public void Init(TrainTrisGameManager game, TrainTrisYard yard, UiRect tray, UITileGrid ghost)
    {
        (_game, _yard, _tray, _ghost, _dragged, _discard, _dealt) = (game, yard, tray, ghost, null, null, game.Dealt);
        _tileGrid.Object.Rect!.LocalScale = new(1);
    }

    public void RefreshVisuals()
    {
        if (_discard is { Playing: false }) (_discard, _tileGrid.Object.Rect!.LocalScale) = (null, new(1));
        _tileGrid.Init(_game[_place]);
        _gridCanvasGroup.Alpha = _dragged != null ? LiftedAlpha : 1;
        _lock.Active = _game.IsLocked(_place);
        PartOfScreen.Show(_saveGlow, false);
        PartOfScreen.Show(_discardGlow, CanDiscard);
        ShowOptions([.. _game.GetOptions(_place)]);
        if (_dealt != _game.Dealt) MoveUp();
    }

    /// <summary>A drag that begins on an option takes that.</summary>
    public void OnBeginDrag(PointerEvent e)
    {
        if (!_game.CanUse(_place) || _discard != null) return;
        if (e.Pressed?.GetInParents<ConsumableOptionButton>() is { } option) Apply(option.Block);
        _game.ToggleConsumable(0);
        _return?.Kill();
        if (_rest is { } rest) _tileGrid.Object.Rect!.AnchoredPosition = rest;
        _ghost.Init(_dragged = _game[_place]);
        Context.Sounds.PlayAudioClip("block_take");
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (_dragged is not { } block) return;
        Carry(block, e.Position);
        _corner = _yard.Aim(e.Position);
    }

    /// <summary>Where a popup has opened meanwhile, nothing is placed behind it.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        if (_dragged is not { } block) return;
        LetGo();
        if (!Context.Popups.IsEmpty()) _corner = null;
        if (_corner is { } corner && _game.Place(_place, corner))
        {
            Context.Sounds.PlayAudioClip("block_place");
            _yard.ShowPlaced(block, corner);
        }
        else Return(block, e.Position);
        RefreshVisuals();
    }

    public void OnDrop(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !_game.Save(source._place, _place)) return;
        source.LetGo();
        Context.Sounds.PlayAudioClip("block_place");
    }

    /// <summary>A free place shows how the block would lie there.</summary>
    public void OnPointerEnter(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !_game.CanSave(_place)) return;
        PartOfScreen.Show(_saveGlow, true);
        _tileGrid.Init(source._dragged);
        _gridCanvasGroup.Alpha = PreviewAlpha;
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (PartOfScreen.IsShown(_saveGlow)) RefreshVisuals();
    }

    /// <summary>A second click on a block that is going does not keep it.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (_discard != null) return;
        if (_game.IsLocked(_place)) OfferPass();
        else if (CanDiscard) Discard();
        else if (_game.ActiveConsumable != null) _game.ToggleConsumable(0);
        else Context.Notifications.ShowTranslated(Hint);
    }

    /// <summary>The last ones stay while they fade.</summary>
    void ShowOptions(TrainTrisBlock[] options)
    {
        PartOfScreen.Show(_optionsParent.Object, options.Length > 0);
        if (options.Length == 0) return;
        Context.Pool.ReturnChildren(_consumableOption, _optionsParent);
        foreach (var option in options) Context.Pool.Retrieve(_consumableOption, _optionsParent)!.Init(option, () => Apply(option));
    }

    /// <summary>The next block comes over into the hand, and another one grows in its place.</summary>
    void MoveUp()
    {
        _dealt = _game.Dealt;
        if (_source != null) FlyFrom(_source._tileGrid.Transform.Position);
        else if (_place == BlockSlot.Next) Grow();
    }

    void Grow()
    {
        var grid = _tileGrid.Object.Rect!;
        Tween.Value(0, 1, ReturnTime, scale => grid.LocalScale = new(scale)).Ease(Ease.QuadOut).On(this);
    }

    static BlockButton? SourceOf(PointerEvent e) =>
        e.Dragging && e.Dragged?.Get<BlockButton>() is { _dragged: not null } source ? source : null;

    /// <summary>The next block moves up once this one is gone.</summary>
    void Discard()
    {
        var grid = _tileGrid.Object.Rect!;
        PartOfScreen.Show(_discardGlow, false);
        Context.Sounds.PlayAudioClip("block_discard");
        _discard = Tween.Value(1, 0, DiscardTime, scale => grid.LocalScale = new(scale)).Ease(Ease.BackIn).On(this).Done(() =>
        {
            if (!_game.Discard(_place)) RefreshVisuals();
        });
    }

    void Carry(TrainTrisBlock block, Vector2 to)
    {
        _ghost.Transform.Position = new(to, 0);
        _ghost.Object.Active = _tray.Contains(to);
        if (_ghost.Object.Active) _yard.Drop();
        else _yard.Hold(block, to);
    }

    void LetGo()
    {
        (_dragged, _ghost.Object.Active) = (null, false);
        _yard.Drop();
    }

    /// <summary>What fits nowhere goes back the way it came.</summary>
    void Return(TrainTrisBlock block, Vector2 pointer)
    {
        if (_corner != null) Context.Sounds.PlayAudioClip("can_not_click");
        var place = _tileGrid.Transform.Center;
        _dragged = block;
        _return = Tween.Value(pointer, new(place.X, place.Y), ReturnTime, to => Carry(block, to)).Ease(Ease.QuadOut).On(this).Done(() =>
        {
            LetGo();
            RefreshVisuals();
        });
    }

    void FlyFrom(Vector3 place)
    {
        var grid = _tileGrid.Object.Rect!;
        var rest = _rest ??= grid.AnchoredPosition;
        var way = Transform.ToLocal(place) - Transform.ToLocal(grid.Position);
        _return = Tween.Value(new Vector2(way.X, way.Y), default, ReturnTime, left => grid.AnchoredPosition = rest + left)
            .Ease(Ease.QuadOut).On(this);
    }

    void OfferPass()
    {
        var pass = new TrainTrisPassParameters(_game.EventId, RefreshVisuals);
        if (pass.Offer(Context) != null) Context.Popups.Open(pass);
        else Context.Notifications.ShowTranslated("GUI920");
    }

    void Apply(TrainTrisBlock option)
    {
        if (!_game.Change(_place, option)) return;
        _gridCanvasGroup.FadeOver();
        Grow();
        Context.Sounds.PlayAudioClip("block_turn");
    }
}

/// <summary>Above a place of the tray: what its block can become.</summary>
public sealed class ConsumableOptionButton : Behaviour
{
    [Wire] Button _button = null!;
    [Wire] UITileGrid _tileGrid = null!;

    public TrainTrisBlock Block { get; private set; } = null!;

    public void Init(TrainTrisBlock block, Action onClick)
    {
        _tileGrid.Init(Block = block);
        _button.SetOnClickListener(onClick);
    }
}
