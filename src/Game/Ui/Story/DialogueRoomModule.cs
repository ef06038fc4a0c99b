namespace Hollowmere.Ui;

/// <summary>
/// Hides the parts of the HUD that lie behind a speaker or the bubble, since strips of them would be visible beside these. The rest of
/// their row disappears as well, unless the speech is about one of its buttons. All parts return only when the dark veil of the speech has
/// faded out or given way to that of a lesson; otherwise, they would flash between two speeches.
/// </summary>
public sealed class DialogueRoomModule : DialogueModule
{
    [Wire] List<UiRect> _covers = [];
    [Wire] UIRoundedHoleImage _veil = null!;

    protected override void EveryFrameLate()
    {
        if (_veil.Color.A == 0) return;
        Row? named = _veil.TargetRect?.GetInParents<Row>(), broken = null;
        foreach (var area in Context.Markers.HudAreas)
        {
            if (!Covers(HudArea.BoundsOf(area.Object.Rect!))) continue;
            area.Cover();
            if (area.GetInParents<Row>() is { } row && row != named) broken = row;
        }
        if (broken == null) return;
        foreach (var area in Context.Markers.HudAreas)
        {
            if (area.GetInParents<Row>() == broken) area.Cover();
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
