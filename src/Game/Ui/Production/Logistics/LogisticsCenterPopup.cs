namespace Hollowmere.Ui;

/// <param name="TrackId">To be shown first; 0 for any.</param>
/// <param name="OnClose">When the popup closes.</param>
[PopupData(PopupIds.LogisticsCenter)]
public readonly record struct LogisticsCenterParameters(int TrackId, Action? OnClose = null);

/// <summary>The tracks that the player has, those that he can buy, and those of the next levels.</summary>
public sealed class LogisticsCenterPopup : MerrowPopup<LogisticsCenterParameters>
{
    const int DefaultLevelGap = 50;

    [Wire] ScrollView _scrollRect = null!;
    [Wire] LogisticsTrackView _trackPrefab = null!;

    List<LogisticsTrackDefinition> _tracks = [];

    protected override void Init()
    {
        int lastLevel = Context.GetModel<IPlayerModel>().Level
            + Context.Definitions.GetSetting("logistics_center", GameSettingKey.LevelsBeforePreviewNextTrack).Get(DefaultLevelGap);
        _tracks =
        [
            .. (Context.Definitions.Get<LogisticsTrackDefinition>(track => track.LevelFrom <= lastLevel) ?? [])
                .OrderByDescending(static track => track.Priority).ThenBy(static track => track.Id),
        ];
        Context.Pool.ReturnChildren(_trackPrefab, _scrollRect.Content);
        foreach (var track in _tracks) Context.Pool.Retrieve(_trackPrefab, _scrollRect.Content)!.Init(track);
        ShowBoostIndicator(_tracks.GetBoostTargets(Context));
    }

    protected override void OnOpened()
    {
        int index = _tracks.FindIndex(track => track.Id == Parameters.TrackId);
        if (index > 0) _scrollRect.BeginWith([.. _tracks.Select((_, at) => _scrollRect.Content[at].Object.Rect!)], index);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }
}
