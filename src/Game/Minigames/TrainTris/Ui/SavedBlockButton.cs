namespace Hollowmere.Minigames;

/// <summary>A place of the tray where the player keeps a block for later. One of the two is unlocked by the event's pass.</summary>
public sealed class SavedBlockButton : BlockButton, IDrop, IPointerEnter, IPointerExit
{
    const float PreviewAlpha = 0.5f;

    [Wire] SceneObject _saveGlow = null!, _lock = null!;

    protected override string Hint => Game[Place] == null ? "packing.hint.save" : base.Hint;

    public override void RefreshVisuals()
    {
        base.RefreshVisuals();
        _lock.Active = Game.IsLocked(Place);
        ScreenPartFader.Show(_saveGlow, false);
    }

    public void OnDrop(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !Game.Save(source.Place, Place)) return;
        source.LetGo();
        Context.Sounds.PlayAudioClip(TrainTrisConstants.PlaceAudioClip);
    }

    /// <summary>Shows how the dragged block would lie in this place, if it is free.</summary>
    public void OnPointerEnter(PointerEvent e)
    {
        if (SourceOf(e) is not { } source || !Game.CanSave(Place)) return;
        ScreenPartFader.Show(_saveGlow, true);
        ShowBlock(source.Dragged, PreviewAlpha);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (ScreenPartFader.IsShown(_saveGlow)) RefreshVisuals();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (Game.IsLocked(Place)) OfferPass();
        else base.OnPointerClick(e);
    }

    static BlockButton? SourceOf(PointerEvent e) =>
        e.Dragging && e.Dragged?.Get<BlockButton>() is { Dragged: not null } source ? source : null;

    void OfferPass()
    {
        var pass = new TrainTrisPassParameters(Game.EventId, RefreshVisuals);
        if (pass.Offer(Context) != null) Context.Popups.Open(pass);
        else Context.Notifications.ShowTranslated("GUI920");
    }
}
