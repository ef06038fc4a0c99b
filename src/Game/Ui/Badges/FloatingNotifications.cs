namespace Hollowmere.Ui;

/// <summary>The content of a toast. Its type determines the template.</summary>
public abstract record FloatingNotificationData(string Type)
{
    /// <summary>Whether the content is outdated, since a toast may have waited long for a free screen.</summary>
    public virtual bool IsOutdated(PresentationContext context) => false;
}

/// <summary>Shows toasts about progress. If the screen isn't free, only the newest toast waits for it.</summary>
public sealed class FloatingNotifications : ManagerBase<FloatingNotificationsView>
{
    readonly List<FloatingNotificationHandler> _handlers = [];
    AnnonymousDisposable? _lastNotification;

    /// <summary>Whether the player has enabled toasts.</summary>
    public bool IsActive => Context.Storage.Load(StorageKeys.HasFloatingNotificationsActive, true);

    public override void PostInit() => _handlers.Add(new ChallengeMilestoneHandler(Context));

    public override void Dispose()
    {
        _handlers.ForEach(static handler => handler.Dispose());
        Clear();
        base.Dispose();
    }

    public void SetActive(bool active) => Context.Storage.Save(StorageKeys.HasFloatingNotificationsActive, active);

    /// <summary>Shows a toast as soon as the screen is free. Disposing of the result before that withdraws the toast.</summary>
    public IDisposable? Show(FloatingNotificationData data, Action? onClick)
    {
        if (!IsActive || Context.Tutorial.IsTutorialActive()) return null;
        Clear();
        if (Context.Storage.Load(StorageKeys.ShowFloatingNotificationsInPopups, false)) Display();
        else _lastNotification = Context.EnqueueAction(Display);
        return _lastNotification;

        void Display()
        {
            if (!data.IsOutdated(Context)) ActiveBehaviour?.Init(data, onClick);
        }
    }

    public void Clear()
    {
        _lastNotification?.Dispose();
        _lastNotification = null;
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
