namespace Hollowmere.Ui;

/// <summary>
/// What of the HUD lies behind a speaker or his words goes as long as he speaks: a strip of it would look out beside them. It comes back
/// when his veil has gone too, or given way to a lesson's: it would only flash before the next speech.
/// </summary>
public sealed class DialogueRoomModule : DialogueModule
{
    [Wire] List<UiRect> _covers = [];
    [Wire] UIRoundedHoleImage _veil = null!;

    protected override void OnStepChanged() { }

    protected override void EveryFrameLate()
    {
        if (_veil.Color.A == 0) return;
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
