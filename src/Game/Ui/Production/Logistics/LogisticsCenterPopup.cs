namespace Hollowmere.Ui;

/// <param name="TrackId">The track to show first; 0 for any.</param>
/// <param name="OnClose">Called when the popup closes.</param>
[PopupData(PopupIds.LogisticsCenter)]
public readonly record struct LogisticsCenterParameters(int TrackId, Action? OnClose = null);

/// <summary>Shows the tracks that the player has, those that they can buy, and those of the next levels.</summary>
public sealed class LogisticsCenterPopup : MerrowPopup<LogisticsCenterParameters>
{
    const string ScrollAnimation = "Scroll", ScrollPosition = "scroll_position";
    const int DefaultLevelGap = 50;

    /// <summary>The most important tracks come first.</summary>
    static readonly Comparer<LogisticsTrackDefinition> TrackComparer =
        Comparer<LogisticsTrackDefinition>.Create(static (x, y) => (-x.Priority, x.Id).CompareTo((-y.Priority, y.Id)));

    [Wire] DynamicVirtualLayout<LogisticsTrackDefinition> _tracks = new();
    [Wire, Plays(ScrollAnimation)] MotionGraph _rivu = null!;

    protected override void Init()
    {
        int lastLevel = Context.GetModel<IPlayerModel>().Level
            + Context.Definitions.GetSetting("logistics_center", GameSettingKey.LevelsBeforePreviewNextTrack).Get(DefaultLevelGap);
        _tracks.Init(Context.Pool, TrackComparer);
        _tracks.Set(Context.Definitions.Get<LogisticsTrackDefinition>(track => track.LevelFrom <= lastLevel) ?? []);
        ShowBoostIndicator(_tracks.GetBoostTargets(Context));
        if (Parameters.TrackId > 0) ScrollTo(Parameters.TrackId);
    }

    /// <summary>Glides along the tracks until the one that the player has asked for is in the middle.</summary>
    void ScrollTo(int trackId)
    {
        if (_tracks.FirstOrDefault(track => track.Id == trackId) is not { } track
            || !_tracks.TryGetElementRect(track, out var rect, useMargins: false))
            return;
        float most = MathF.Max(0, _tracks.ContentSize.X - _tracks.ViewportSize.X);
        _rivu.SetVariable(
            ScrollPosition, _tracks.ScrollPosition with { X = -Math.Clamp(rect.Center.X - _tracks.ViewportSize.X / 2, 0, most) });
        _rivu.StopAndSendEvent(ScrollAnimation);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _tracks.Clear();
        Parameters.OnClose?.Invoke();
    }
}
