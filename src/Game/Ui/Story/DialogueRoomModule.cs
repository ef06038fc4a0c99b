namespace Hollowmere.Ui;

/// <summary>
/// What of the HUD lies behind a speaker or his words goes until his veil has gone too: a strip of it would look out beside them, and it
/// would only flash before the next speech.
/// </summary>
public sealed class DialogueRoomModule : DialogueModule
{
    [Wire] List<UiRect> _covers = [];

    protected override void OnStepChanged() { }

    protected override void EveryFrameLate()
    {
        foreach (var area in Context.Markers.HudAreas)
        {
            if (Covers(HudArea.BoundsOf(area.Object.Rect!))) area.Cover();
        }
    }

    bool Covers(Rect area)
    {
        foreach (var cover in _covers)
        {
            if (cover.Object.ActiveInTree && HudArea.BoundsOf(cover).Overlaps(area)) return true;
        }
        return false;
    }
}
