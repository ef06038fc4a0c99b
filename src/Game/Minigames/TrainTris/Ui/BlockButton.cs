namespace Hollowmere.Minigames;

/// <summary>
/// A place of the tray. Its block can be dragged from here. It is drawn flat while it is over the tray, and as crates outside.
/// </summary>
public class BlockButton : OrvelKestraBehavior<PresentationContext>, IDragBegin, IDrag, IDragEnd, IPointerClick
{
    const float LiftedAlpha = 0.25f, ReturnTime = 0.2f, DiscardTime = 0.25f;

    [Wire] UITileGrid _tileGrid = null!;
    [Wire] CanvasGroup _gridCanvasGroup = null!;
    [Wire] SceneObject _discardGlow = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] ConsumableOptionButton _consumableOption = null!;

    /// <summary>The place from which its next blocks come.</summary>
    [Wire] BlockButton? _source;

    UiRect _tray = null!;
    UITileGrid _ghost = null!;
    TrainTrisYard _yard = null!;
    Int2? _corner;
    Tween? _return, _discard;
    Vector2? _rest;
    int _dealt;

    [Wire]
    public BlockSlot Place { get; private set; }

    /// <summary>The block that is being dragged away from here.</summary>
    public TrainTrisBlock? Dragged { get; private set; }

    protected TrainTrisGameManager Game { get; private set; } = null!;

    /// <summary>The key of what a click on the place tells.</summary>
    protected virtual string Hint => Place == BlockSlot.Next ? "packing.hint.next" : "packing.hint.drag";

    bool CanDiscard => Game.CanUse(Place) && Game.IsConsumableActive(TrainTrisConsumableCategory.Discard);

    /// <summary>
    /// Prepares the place for a run. The ghost is the picture of the dragged block, which follows the pointer over the tray.
    /// </summary>
    public void Init(TrainTrisGameManager game, TrainTrisYard yard, UiRect tray, UITileGrid ghost)
    {
        (Game, _yard, _tray, _ghost, Dragged, _discard, _dealt) = (game, yard, tray, ghost, null, null, game.Dealt);
        _tileGrid.Object.Rect!.LocalScale = new(1);
    }

    public virtual void RefreshVisuals()
    {
        if (_discard is { Playing: false }) (_discard, _tileGrid.Object.Rect!.LocalScale) = (null, new(1));
        ShowBlock(Game[Place], Dragged != null ? LiftedAlpha : 1);
        ScreenPartFader.Show(_discardGlow, CanDiscard);
        ShowOptions([.. Game.GetOptions(Place)]);
        if (_dealt != Game.Dealt) MoveUp();
    }

    /// <summary>Starts to drag the block. A drag that begins on an option of the active helper chooses that option first.</summary>
    public void OnBeginDrag(PointerEvent e)
    {
        if (!Game.CanUse(Place) || _discard != null) return;
        if (e.Pressed?.GetInParents<ConsumableOptionButton>() is { } option) Apply(option.Block);
        Game.DeactivateConsumable();
        _return?.Kill();
        if (_rest is { } rest) _tileGrid.Object.Rect!.AnchoredPosition = rest;
        _ghost.Init(Dragged = Game[Place]);
        Context.Sounds.PlayAudioClip(TrainTrisConstants.TakeAudioClip);
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (Dragged is not { } block) return;
        Carry(block, e.Position);
        _corner = _yard.Aim(e.Position);
    }

    /// <summary>Places the block, or returns it to the tray. It is not placed if a popup has opened meanwhile.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        if (Dragged is not { } block) return;
        LetGo();
        if (!Context.Popups.IsEmpty()) _corner = null;
        if (_corner is { } corner && Game.Place(Place, corner))
        {
            Context.Sounds.PlayAudioClip(TrainTrisConstants.PlaceAudioClip);
            _yard.ShowPlaced(block, corner);
        }
        else Return(block, e.Position);
        RefreshVisuals();
    }

    /// <summary>Ends the drag. The block is then no longer drawn at the pointer.</summary>
    public void LetGo()
    {
        (Dragged, _ghost.Object.Active) = (null, false);
        _yard.Drop();
    }

    /// <summary>Handles a click on the place. It is ignored while the block is being discarded.</summary>
    public virtual void OnPointerClick(PointerEvent e)
    {
        if (_discard != null) return;
        if (CanDiscard) Discard();
        else if (Game.ActiveConsumable != null) Game.DeactivateConsumable();
        else Context.Notifications.ShowTranslated(Hint);
    }

    protected void ShowBlock(TrainTrisBlock? block, float alpha)
    {
        _tileGrid.Init(block);
        _gridCanvasGroup.Alpha = alpha;
    }

    /// <summary>Shows the blocks into which the active helper can change this one. Those shown before stay while they fade out.</summary>
    void ShowOptions(TrainTrisBlock[] options)
    {
        ScreenPartFader.Show(_optionsParent.Object, options.Length > 0);
        if (options.Length == 0) return;
        Context.Pool.ReturnChildren(_consumableOption, _optionsParent);
        foreach (var option in options) Context.Pool.Retrieve(_consumableOption, _optionsParent)!.Init(option, () => Apply(option));
    }

    /// <summary>Shows that a block was dealt: the next one moves over to the active place, and another one grows where it was.</summary>
    void MoveUp()
    {
        _dealt = Game.Dealt;
        if (_source != null) FlyFrom(_source._tileGrid.Transform.Position);
        else if (Place == BlockSlot.Next) Grow();
    }

    void Grow()
    {
        var grid = _tileGrid.Object.Rect!;
        Tween.Value(0, 1, ReturnTime, scale => grid.LocalScale = new(scale)).Ease(Ease.QuadOut).On(this);
    }

    /// <summary>Lets the block shrink before it is discarded, so that the next one moves up only afterwards.</summary>
    void Discard()
    {
        var grid = _tileGrid.Object.Rect!;
        ScreenPartFader.Show(_discardGlow, false);
        Context.Sounds.PlayAudioClip(TrainTrisConstants.DiscardAudioClip);
        _discard = Tween.Value(1, 0, DiscardTime, scale => grid.LocalScale = new(scale)).Ease(Ease.BackIn).On(this).Done(() =>
        {
            if (!Game.Discard(Place)) RefreshVisuals();
        });
    }

    void Carry(TrainTrisBlock block, Vector2 to)
    {
        _ghost.Transform.Position = new(to, 0);
        _ghost.Object.Active = _tray.Contains(to);
        if (_ghost.Object.Active) _yard.Drop();
        else _yard.Hold(block, to);
    }

    /// <summary>Moves a block that could not be placed back to the tray.</summary>
    void Return(TrainTrisBlock block, Vector2 pointer)
    {
        if (_corner != null) Context.Sounds.PlayAudioClip("can_not_click");
        var place = _tileGrid.Transform.Center;
        Dragged = block;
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

    void Apply(TrainTrisBlock option)
    {
        bool isMorph = Game.IsConsumableActive(TrainTrisConsumableCategory.Morph);
        if (!Game.Change(Place, option)) return;
        _gridCanvasGroup.FadeOver();
        Grow();
        Context.Sounds.PlayAudioClip(isMorph ? TrainTrisConstants.MorphAudioClip : TrainTrisConstants.RotateAudioClip);
    }
}

/// <summary>A button above a place of the tray, for a block into which the one below can be changed.</summary>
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
