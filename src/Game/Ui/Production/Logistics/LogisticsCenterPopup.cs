namespace Hollowmere.Ui;

/// <param name="TrackId">The track to show first; 0 for any.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.LogisticsCenter)]
public readonly record struct LogisticsCenterParameters(int TrackId, Action? OnClose = null);

/// <summary>Shows the tracks that the player has, those that they can buy, and those of the next levels.</summary>
public sealed class LogisticsCenterPopup : MerrowPopup<LogisticsCenterParameters>
{
    const int DefaultLevelGap = 50;

    [Wire] ScrollView _scrollRect = null!;
    [Wire] LogisticsTrackView _trackPrefab = null!;

    protected override void Init()
    {
        int lastLevel = Context.GetModel<IPlayerModel>().Level
            + Context.Definitions.GetSetting("logistics_center", GameSettingKey.LevelsBeforePreviewNextTrack).Get(DefaultLevelGap);
        List<LogisticsTrackDefinition> tracks =
        [
            .. (Context.Definitions.Get<LogisticsTrackDefinition>(track => track.LevelFrom <= lastLevel) ?? [])
                .OrderByDescending(static track => track.Priority).ThenBy(static track => track.Id),
        ];
        Context.Pool.ReturnChildren(_trackPrefab, _scrollRect.Content);
        foreach (var track in tracks) Context.Pool.Retrieve(_trackPrefab, _scrollRect.Content)!.Init(track);
        ShowBoostIndicator(tracks.GetBoostTargets(Context));
        ScrollTo(tracks.FindIndex(track => track.Id == Parameters.TrackId));
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    void ScrollTo(int index)
    {
        if (index < 0) return;
        Layout.Rebuild(Object.Rect!);
        _scrollRect.BeginWith(
            [.. Enumerable.Range(0, _scrollRect.Content.Count).Select(at => _scrollRect.Content[at].Object.Rect!)], index);
    }
}
