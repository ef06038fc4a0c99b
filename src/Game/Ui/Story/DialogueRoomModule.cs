namespace Hollowmere.Ui;

/// <summary>What of the HUD lies behind a speaker or his words goes as long as he speaks: a strip of it would look out beside them.</summary>
public sealed class DialogueRoomModule : DialogueModule
{
    [Wire] List<UiRect> _covers = [];

    bool _isOpen;

    public override void Close()
    {
        _isOpen = false;
        foreach (var area in Context.Markers.HudAreas) area.IsCovered = false;
    }

    protected override void OnStepChanged() => _isOpen = true;

    protected override void EveryFrameLate()
    {
        if (!_isOpen) return;
        foreach (var area in Context.Markers.HudAreas) area.IsCovered = Covers(HudArea.BoundsOf(area.Object.Rect!));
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
