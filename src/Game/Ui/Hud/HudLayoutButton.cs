namespace Hollowmere.Ui;

/// <summary>
/// A button in a row of the HUD. While it is hidden, it leaves no gap. When it becomes available, it pops up as soon as the player can see
/// it.
/// </summary>
public class HudLayoutButton : OrvelKestraBehavior<PresentationContext>
{
    const float ArrivalTime = 0.45f, ArrivalScale = 0.3f;

    /// <summary>Seconds until the button prepares its popup, so that the screen can appear smoothly.</summary>
    const float PrepareAfter = 0.5f;

    [Wire] UiRect? _holder;

    bool _isKnown, _arrives;

    LayoutItem LayoutElement => field ??= Object.GetOrAddComponent<LayoutItem>();

    /// <summary>The id of the popup that the button opens; empty if it opens none.</summary>
    protected virtual string PopupId => "";

    protected override void WhenEnabled() => PreparePopups();

    public void SetVisible(bool visible)
    {
        if (_holder?.Object.Active != visible || LayoutElement.Ignore == visible) Change(visible);
        _isKnown = true;
        if (!_arrives || !Object.ActiveInTree || _holder is not { } holder) return;
        _arrives = false;
        Tween.Value(ArrivalScale, 1, ArrivalTime, scale => holder.LocalScale = new Vector3(scale)).Ease(Ease.BackOut).On(holder);
    }

    protected virtual void PreparePopups() => Run(Prepare(PopupId));

    /// <summary>Creates an instance of the popup in advance, so that the first click opens it at once.</summary>
    protected IEnumerator<Wait> Prepare(string popupId)
    {
        yield return Wait.Seconds(PrepareAfter);
        if (LayoutElement.Ignore || Context.Popups.Preload(popupId) is not { } template) yield break;
        yield return Wait.For(template.Task);
        Context.Pool.EnsureInstances(template.Result, 1, asyncSpawn: true);
    }

    void Change(bool visible)
    {
        _holder.SetActiveSafe(visible);
        LayoutElement.Ignore = !visible;
        _arrives = visible && _isKnown;
        if (_arrives && Object.ActiveInTree) PreparePopups();
        TriggerEventAsync(new HudEvents.OnHudButtonStateChanged());
    }
}
