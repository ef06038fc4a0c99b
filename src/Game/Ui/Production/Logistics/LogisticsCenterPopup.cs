namespace Hollowmere.Ui;

/// <param name="TrackId">The track to show first; 0 for any.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.LogisticsCenter)]
public readonly record struct LogisticsCenterParameters(int TrackId, Action? OnClose = null);

/// <summary>Shows the tracks that the player has, those that they can buy, and those of the next levels.</summary>
public sealed class LogisticsCenterPopup : MerrowPopup<LogisticsCenterParameters>
{
    const int DefaultLevelGap = 50;

    /// <summary>The most important tracks come first.</summary>
    static readonly Comparer<LogisticsTrackDefinition> TrackComparer =
        Comparer<LogisticsTrackDefinition>.Create(static (x, y) => (-x.Priority, x.Id).CompareTo((-y.Priority, y.Id)));

    [Wire] DynamicVirtualLayout<LogisticsTrackDefinition> _tracks = new();

    protected override void Init()
    {
        int lastLevel = Context.GetModel<IPlayerModel>().Level
            + Context.Definitions.GetSetting("logistics_center", GameSettingKey.LevelsBeforePreviewNextTrack).Get(DefaultLevelGap);
        _tracks.Init(Context.Pool, TrackComparer);
        _tracks.Set(Context.Definitions.Get<LogisticsTrackDefinition>(track => track.LevelFrom <= lastLevel) ?? []);
        ShowBoostIndicator(_tracks.GetBoostTargets(Context));
        if (_tracks.FirstOrDefault(track => track.Id == Parameters.TrackId) is { } wanted) _tracks.ScrollTo(wanted);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _tracks.Clear();
        Parameters.OnClose?.Invoke();
    }
}
