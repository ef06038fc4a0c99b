namespace Hollowmere.World;

/// <summary>Something on the map that grows with one unlock after another: look N is the one with N levels reached.</summary>
public sealed class MultiUnlockedContentBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string LogTag = "MultiUnlockedContent";

    [Wire] List<MultiUnlockedContentLevel> _levels = [];
    [Wire] CinematicPoint? _cinematicPoint;

    /// <summary>The index of the first level that isn't reached yet; the number of levels if all are.</summary>
    int _currentContentLevelIndex;

    MultiUnlockedContentLevel? Current => _levels.ElementAtOrDefault(_currentContentLevelIndex);

    protected override void WhenEnabled()
    {
        for (int i = 0; i < _levels.Count; i++) _levels[i].Init(i, Object.Name, Context.GameModel);
        int next = _levels.FindIndex(static level => !level.IsReached);
        _currentContentLevelIndex = next < 0 ? _levels.Count : next;
        _cinematicPoint?.Play(_currentContentLevelIndex, waitForCamera: false);
        CheckSequence();
        RegisterEvent<UnlockedContentEvents.OnUnlockAdded>(OnUnlockAdded);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
    }

    void OnUnlockAdded(UnlockedContentEvents.OnUnlockAdded e)
    {
        if (Current?.TriggersAnimationOnAdded(e.UnlockId) == true) TryPlayNextAnimation();
    }

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        if (Current?.TriggersAnimationOnClaimed(e.UnlockId) == true) TryPlayNextAnimation();
    }

    void TryPlayNextAnimation()
    {
        if (_cinematicPoint != null && Current != null) _cinematicPoint.Play(++_currentContentLevelIndex, waitForCamera: true);
    }

    /// <summary>Logs errors in the scene: a level with IsAddedPhase must be followed by one for the claim of the same unlock.</summary>
    void CheckSequence()
    {
        int last = _levels.Count - 1;
        for (int i = 0; i <= last; i++)
        {
            if (!_levels[i].IsAddedPhase) continue;
            if (i == last) Log.Error($"Component {Object.Name} has last level {i} marked as AddedPhase!", LogTag);
            else if (_levels[i + 1].IsAddedPhase)
                Log.Error($"Component {Object.Name} has two consecutive levels ({i},{i + 1}) marked as AddedPhase!", LogTag);
            else if (!_levels[i].UnlockContentIds.SequenceEqual(_levels[i + 1].UnlockContentIds))
                Log.Error(
                    $"Component {Object.Name} has level {i} marked as AddedPhase, but next level {i + 1} has different content ids!",
                    LogTag);
        }
    }
}
