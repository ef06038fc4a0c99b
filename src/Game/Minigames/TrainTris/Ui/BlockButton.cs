namespace Hollowmere.Minigames;

/// <summary>
/// A place of the tray, from which the player can drag a block. Over the tray, the dragged block is drawn flat; outside, as crates.
/// </summary>
public class BlockButton : OrvelKestraBehavior<PresentationContext>, IDragBegin, IDrag, IDragEnd, IPointerClick
{
    const float LiftedAlpha = 0.25f, ReturnTime = 0.2f, DiscardTime = 0.25f;

    [Wire] UITileGrid _tileGrid = null!;
    [Wire] CanvasGroup _gridCanvasGroup = null!;
    [Wire] SceneObject _discardGlow = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] ConsumableOptionButton _consumableOption = null!;

    UiRect _tray = null!;
    UITileGrid _ghost = null!;
    TrainTrisYard _yard = null!;
    Int2? _corner;
    Tween? _return, _discard;
    Vector2? _rest;

    [Wire]
    public BlockButtonType Type { get; private set; }

    /// <summary>The block that lies here, or null.</summary>
    public TrainTrisBlock? Block { get; private set; }
    public bool IsBeingDragged { get; private set; }
    public TrainTrisGameManager GameManager { get; private set; } = null!;

    /// <summary>The key of the text that explains this place after a click.</summary>
    protected virtual string Hint => Type == BlockButtonType.Next ? "packing.hint.next" : "packing.hint.drag";

    bool CanUse => Type != BlockButtonType.Next && Block != null && _discard == null;

    /// <summary>
    /// Prepares the place for a run. The ghost is the picture of the dragged block, which follows the pointer over the tray.
    /// </summary>
    public void Init(TrainTrisGameManager game, TrainTrisYard yard, UiRect tray, UITileGrid ghost)
    {
        (GameManager, _yard, _tray, _ghost) = (game, yard, tray, ghost);
        OnInit();
    }

    /// <summary>Empties the place, and ends whatever the player is doing with its block.</summary>
    public void Clear()
    {
        _return?.Kill();
        ResetDrag();
        SetBlock(null);
        DeactivateConsumable();
    }

    public void SetBlock(TrainTrisBlock? block)
    {
        _discard?.Kill();
        (Block, _discard, _tileGrid.Object.Rect!.LocalScale) = (block, null, new(1));
        InitTileGrid();
    }

    /// <summary>Shows another block, which grows in its place.</summary>
    public void Deal(TrainTrisBlock? block)
    {
        SetBlock(block);
        var grid = _tileGrid.Object.Rect!;
        Tween.Value(0, 1, ReturnTime, scale => grid.LocalScale = new(scale)).Ease(Ease.QuadOut).On(this);
    }

    /// <summary>Takes the block of another place, from where it moves here.</summary>
    public void TakeFrom(BlockButton source)
    {
        SetBlock(source.Block);
        FlyFrom(source._tileGrid.Transform.Position);
    }

    /// <summary>Shows what a helper can do with the block, until the helper is switched off.</summary>
    public void ActivateConsumable(int consumableId)
    {
        if (!CanUse || !GameManager.IsConsumableActive(consumableId)) return;
        if (GameManager.IsConsumableActive(TrainTrisConsumableCategory.Discard)) ScreenPartFader.Show(_discardGlow, true);
        else if (GameManager.IsConsumableActive(TrainTrisConsumableCategory.Morph))
            ShowOptions(GameManager.GetBlock(TrainTrisConstants.MorphBlockId, 0) == Block ? 0 : 1, (option, _) => option.InitMorph(this));
        else if (GameManager.IsConsumableActive(TrainTrisConsumableCategory.Rotate))
        {
            int[] others = [.. Enumerable.Range(0, Block!.Shape.Rotations.Count).Where(index => index != Block.RotationIndex)];
            ShowOptions(others.Length, (option, i) => option.InitRotation(this, others[i]));
        }
    }

    /// <summary>Hides what the helper could do. The options stay until they have faded out.</summary>
    public void DeactivateConsumable()
    {
        ScreenPartFader.Show(_discardGlow, false);
        ScreenPartFader.Show(_optionsParent.Object, false);
    }

    /// <summary>Hides what is only shown during a drag.</summary>
    public virtual void ResetTemporalVisuals() => DeactivateConsumable();

    /// <summary>Starts to drag the block. A drag that begins on an option of the active helper chooses that option first.</summary>
    public void OnBeginDrag(PointerEvent e)
    {
        if (!CanUse) return;
        e.Pressed?.GetInParents<ConsumableOptionButton>()?.ApplyConsumable();
        GameManager.DeactivateConsumable();
        GetInParents<TrainTrisScreen>()!.ResetNavigation();
        StopMoving();
        IsBeingDragged = true;
        _ghost.Init(Block);
        InitTileGrid();
        Context.Sounds.PlayAudioClip(TrainTrisConstants.TakeAudioClip);
        OnDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!IsBeingDragged) return;
        Carry(e.Position);
        _corner = _yard.Aim(e.Position);
    }

    /// <summary>Places the block, or returns it to the tray. It is not placed if a popup has opened meanwhile.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        if (!IsBeingDragged) return;
        ResetDrag();
        if (!Context.Popups.IsEmpty()) _corner = null;
        if (_corner is { } corner && Block != null && _yard.Place(Block, corner)) OnPlaced();
        else if (Block != null) Return(e.Position);
        TriggerEventAsync(new TrainTrisEvents.OnBlockDragEnded());
    }

    /// <summary>Ends the drag. The block is then no longer drawn at the pointer.</summary>
    public void ResetDrag()
    {
        IsBeingDragged = _ghost.Object.Active = false;
        _yard.Drop();
        InitTileGrid();
    }

    /// <summary>Handles a click on the place. It is ignored while the block is being discarded.</summary>
    public virtual void OnPointerClick(PointerEvent e)
    {
        if (_discard != null) return;
        if (CanUse && GameManager.IsConsumableActive(TrainTrisConsumableCategory.Discard)) Discard();
        else if (GameManager.ActiveConsumableId != 0) GameManager.DeactivateConsumable();
        else Context.Notifications.ShowTranslated(Hint);
    }

    /// <summary>Changes the block by the active helper.</summary>
    public void Change(TrainTrisBlock block)
    {
        _gridCanvasGroup.FadeOver();
        Deal(block);
        GameManager.StoreActiveConsumable();
    }

    protected virtual void OnInit() { }

    protected virtual void OnPlaced()
    {
        SetBlock(null);
        Context.Sounds.PlayAudioClip(TrainTrisConstants.PlaceAudioClip);
        TriggerEventAsync(new TrainTrisEvents.OnBlockPlaced(Type));
    }

    /// <summary>Draws a block in this place.</summary>
    protected void ShowBlock(TrainTrisBlock? block, float alpha)
    {
        _tileGrid.Init(block);
        _gridCanvasGroup.Alpha = alpha;
    }

    protected void InitTileGrid() => ShowBlock(Block, IsBeingDragged ? LiftedAlpha : 1);

    void ShowOptions(int count, Action<ConsumableOptionButton, int> init)
    {
        if (count == 0) return;
        Context.Pool.ReturnChildren(_consumableOption, _optionsParent);
        for (int i = 0; i < count; i++) init(Context.Pool.Retrieve(_consumableOption, _optionsParent)!, i);
        ScreenPartFader.Show(_optionsParent.Object, true);
    }

    /// <summary>Discards the block, which shrinks first, so that the next one moves up only afterwards.</summary>
    void Discard()
    {
        var grid = _tileGrid.Object.Rect!;
        GameManager.StoreActiveConsumable();
        Context.Sounds.PlayAudioClip(TrainTrisConstants.DiscardAudioClip);
        _discard = Tween.Value(1, 0, DiscardTime, scale => grid.LocalScale = new(scale)).Ease(Ease.BackIn).On(this).Done(OnDiscardCompleted);
    }

    void OnDiscardCompleted()
    {
        SetBlock(null);
        TriggerEventAsync(new TrainTrisEvents.OnBlockDiscarded(Type));
    }

    void Carry(Vector2 to)
    {
        _ghost.Transform.Position = new(to, 0);
        _ghost.Object.Active = _tray.Contains(to);
        if (_ghost.Object.Active) _yard.Drop();
        else _yard.Hold(Block!, to);
    }

    /// <summary>Moves a block that could not be placed back to the tray.</summary>
    void Return(Vector2 pointer)
    {
        if (_corner != null) Context.Sounds.PlayAudioClip("can_not_click");
        var place = _tileGrid.Transform.Center;
        IsBeingDragged = true;
        InitTileGrid();
        _return = Tween.Value(pointer, new(place.X, place.Y), ReturnTime, Carry).Ease(Ease.QuadOut).On(this).Done(ResetDrag);
    }

    void StopMoving()
    {
        _return?.Kill();
        if (_rest is { } rest) _tileGrid.Object.Rect!.AnchoredPosition = rest;
    }

    void FlyFrom(Vector3 place)
    {
        StopMoving();
        var grid = _tileGrid.Object.Rect!;
        var rest = _rest ??= grid.AnchoredPosition;
        var way = Transform.ToLocal(place) - Transform.ToLocal(grid.Position);
        _return = Tween.Value(new Vector2(way.X, way.Y), default, ReturnTime, left => grid.AnchoredPosition = rest + left)
            .Ease(Ease.QuadOut).On(this);
    }
}

/// <summary>A button above a place of the tray. It shows a block into which the block in that place can be changed.</summary>
public sealed class ConsumableOptionButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire] UITileGrid _tileGrid = null!;

    BlockButton _blockButton = null!;
    TrainTrisBlock _newBlock = null!;

    public void InitRotation(BlockButton place, int rotationIndex) => Init(place, place.Block!.Shape.GetRotation(rotationIndex)!);
    public void InitMorph(BlockButton place) => Init(place, place.GameManager.GetBlock(TrainTrisConstants.MorphBlockId, 0)!);

    /// <summary>Changes the block below into the one shown here, which uses up the active helper.</summary>
    public void ApplyConsumable()
    {
        bool isMorph = _blockButton.GameManager.IsConsumableActive(TrainTrisConsumableCategory.Morph);
        Context.Sounds.PlayAudioClip(isMorph ? TrainTrisConstants.MorphAudioClip : TrainTrisConstants.RotateAudioClip);
        _blockButton.Change(_newBlock);
    }

    void Init(BlockButton place, TrainTrisBlock block)
    {
        (_blockButton, _newBlock) = (place, block);
        _tileGrid.Init(block);
        _button.SetOnClickListener(ApplyConsumable);
    }
}
