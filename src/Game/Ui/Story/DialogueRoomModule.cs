namespace Hollowmere.Ui;

/// <summary>
/// Hides the parts of the HUD that lie behind a speaker or the bubble, since strips of them would be visible beside these. They return when
/// the speech's veil has faded out or given way to that of a lesson: any earlier, they would flash before the next speech.
/// </summary>
public sealed class DialogueRoomModule : DialogueModule
{
    [Wire] List<UiRect> _covers = [];
    [Wire] UIRoundedHoleImage _veil = null!;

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
