/*
 * Lets a block be dragged from another place of the tray into this one. Entering with the pointer
 * previews the block, leaving or ending the drag restores the view, and dropping moves it here.
 * Only a block from the active place raises OnBlockSaved, on which BlocksPanel moves the next
 * block up. While the place is locked, it refuses blocks and a click offers the pass.
 */
namespace Hollowmere.Minigames;

/// <summary>A place of the tray where the player keeps a block for later.</summary>
public sealed class SavedBlockButton : BlockButton, IDrop, IPointerEnter, IPointerExit
{
    const float PreviewAlpha = 0.5f;

    /// <summary>Whether the event's pass unlocks the place.</summary>
    [Wire] bool _isPremium;
    [Wire] SceneObject _saveGlow = null!, _lock = null!;

    bool _isAvailable;

    protected override string Hint => Block == null ? "packing.hint.save" : base.Hint;

    bool CanSave => _isAvailable && Block == null;

    public override void ResetTemporalVisuals()
    {
        base.ResetTemporalVisuals();
        ScreenPartFader.Show(_saveGlow, false);
        InitTileGrid();
    }

    /// <summary>Takes the dragged block, if the place is free.</summary>
    public void OnDrop(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !CanSave) return;
        // Copy first, then empty the source, or the block would be lost. The event comes last
        // because its handler refills the active button, which must not be emptied afterwards.
        SetBlock(source.Block);
        source.SetBlock(null);
        Context.Sounds.PlayAudioClip(TrainTrisConstants.PlaceAudioClip);
        if (source.Type == BlockButtonType.Active) TriggerEventAsync(new TrainTrisEvents.OnBlockSaved());
    }

    /// <summary>Shows how the dragged block would lie in this place, if it is free.</summary>
    public void OnPointerEnter(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !CanSave) return;
        ScreenPartFader.Show(_saveGlow, true);
        ShowBlock(source.Block, PreviewAlpha);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (ScreenPartFader.IsShown(_saveGlow)) ResetTemporalVisuals();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (_isAvailable) base.OnPointerClick(e);
        else OfferPass();
    }

    protected override void WhenCreated() => RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(_ =>
    {
        // A claim may arrive before Init has set the manager, which OnInit reads.
        if (GameManager != null) OnInit();
    });

    protected override void OnInit()
    {
        int unlock = GameManager.TrainTris.Definition.StashSlotUnlockedBy;
        // Open if the place isn't premium, if the unlock id is 0, or if that unlock has been
        // claimed.
        _isAvailable = !_isPremium || unlock == 0 || Context.GetModel<IUnlockedContentModel>().IsClaimed(unlock, out _);
        _lock.Active = !_isAvailable;
    }

    /// <summary>
    /// A non-null result has a block, so callers needn't check for one. Dropping a saved block on
    /// its own place does nothing, as CanSave is false there.
    /// </summary>
    static BlockButton? SourceOf(PointerEvent e) =>
        e.Dragging && e.Dragged?.Get<BlockButton>() is { IsBeingDragged: true, Block: not null } source ? source : null;

    void OfferPass()
    {
        var pass = new TrainTrisPassParameters(GameManager.EventId, OnClose: null);
        // Without an offer the popup would close itself at once, so a notification appears
        // instead.
        if (pass.Offer(Context) != null) Context.Popups.Open(pass);
        else Context.Notifications.ShowTranslated("GUI920");
    }
}
