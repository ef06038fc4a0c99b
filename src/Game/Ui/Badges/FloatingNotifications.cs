namespace Hollowmere.Ui;

/// <summary>The content of a toast. Its type determines the template.</summary>
public abstract record FloatingNotificationData(string Type)
{
    /// <summary>Whether the content is outdated, since a toast may have waited long for a free screen.</summary>
    public virtual bool IsOutdated(DateTime now) => false;
}

public sealed record ChallengeFloatingNotificationData(CompetitionData Challenge, MilestoneData Milestone)
    : FloatingNotificationData("challenge")
{
    public override bool IsOutdated(DateTime now) => Challenge.Activity.HasEnded(now);
}

/// <summary>Toasts that tell of progress made on the side. Only the newest waits for a free screen.</summary>
public sealed class FloatingNotifications : ManagerBase<FloatingNotificationsView>
{
    AnnonymousDisposable? _lastNotification;

    /// <summary>Whether the player has enabled toasts.</summary>
    public bool IsActive => Context.Storage.Load(StorageKeys.HasFloatingNotificationsActive, true);

    public override void Init() => RegisterEvent<MilestoneEvents.OnMilestoneProgressChanged>(OnMilestoneProgressChanged);

    public void SetActive(bool active) => Context.Storage.Save(StorageKeys.HasFloatingNotificationsActive, active);

    public void Show(FloatingNotificationData data, Action? onClick)
    {
        if (!IsActive || Context.Tutorial.IsTutorialActive()) return;
        Clear();
        if (Context.Storage.Load(StorageKeys.ShowFloatingNotificationsInPopups, false)) Display();
        else _lastNotification = Context.EnqueueAction(Display);

        void Display()
        {
            if (!data.IsOutdated(Context.ServerTime)) ActiveBehaviour?.Init(data, onClick);
        }
    }

    public void Clear()
    {
        _lastNotification?.Dispose();
        _lastNotification = null;
    }

    /// <summary>Shows a challenge's progress. The challenge is searched each time, since new ones begin while the game runs.</summary>
    void OnMilestoneProgressChanged(MilestoneEvents.OnMilestoneProgressChanged e)
    {
        var milestone = e.MilestoneData;
        if (milestone.Progress <= milestone.PreviousProgress || milestone.PreviousProgress >= milestone.Definition.MaxProgress) return;
        using var loan = ListPool<CompetitionData>.Get(out var challenges);
        Context.GetModel<ICompetitionModel>().GetFilteredByGroup(challenges, one =>
            one.RelatedMilestoneId == milestone.Id && one.HasValidEnroll(Context.ServerTime)
                && one.IsRelevantMilestoneChallenge(Context.GameModel));
        if (challenges is [var challenge, ..])
            Show(new ChallengeFloatingNotificationData(challenge, milestone), () => Context.ScreenNavigator.ToChallenges(challenge));
    }
}

/// <summary>Where toasts appear, one at a time.</summary>
public sealed class FloatingNotificationsView : ManagerBehaviourBase<FloatingNotifications>
{
    [Wire] PrefabProvider<FloatingNotificationView> _viewsProvider = new();

    public void Init(FloatingNotificationData data, Action? onClick)
    {
        _viewsProvider.ReturnChildren(Transform, Context);
        if (_viewsProvider.GetPrefab(data.Type) is { } template) Context.Pool.Retrieve(template, Transform)!.Init(data, onClick);
        else Log.Warning($"No prefab available for floating notification data type '{data.Type}'. ", "FloatingNotification");
    }
}
