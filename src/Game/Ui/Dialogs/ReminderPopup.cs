namespace Hollowmere.Ui;

[PopupData(PopupIds.Reminder)]
public sealed record ReminderPopupParameters(ReminderId ReminderId);

/// <summary>Shows one reminder, in the view for its category.</summary>
public sealed class ReminderPopup : MerrowPopup<ReminderPopupParameters>
{
    [Wire] PrefabProvider<ReminderView> _reminderPrefabs = new();
    [Wire] UiRect _viewParent = null!;

    ReminderView? _view;

    protected override void Init()
    {
        _reminderPrefabs.ReturnChildren(_viewParent, Context);
        _view = Context.Pool.Retrieve(_reminderPrefabs.GetPrefab(Parameters.ReminderId.Category), _viewParent);
        if (_view == null) Log.Error($"No reminder view available for '{Parameters.ReminderId}'.", nameof(ReminderPopup));
        IgnoreBackButton = _view?.DisableBackButton == true;
        _view?.Object.Rect!.AnchoredPosition = default;
        _view?.Init(Parameters.ReminderId, CloseSelf);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _view?.OnCloseClicked();
    }
}

/// <summary>The view of a reminder. It comes from a pool, so <see cref="OnInit"/> has to set all of its state.</summary>
public abstract class ReminderView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _title = null!, _message = null!;
    [Wire] Image _illustration = null!;

    [Wire] public Button CloseButton { get; private set; } = null!;

    [Wire]
    public bool DisableBackButton { get; private set; }
    protected ReminderId ReminderId { get; private set; }
    protected Action CloseReminder { get; private set; } = null!;

    public void Init(ReminderId reminderId, Action closeReminder)
    {
        (ReminderId, CloseReminder) = (reminderId, closeReminder);
        CloseButton.SetOnClickListener(closeReminder);
        var definition = Context.Definitions.Find<ReminderDefinition>(reminderId.Category);
        _title.Value = (definition?.TitleLocaKey).TranslateOrDefault();
        _message.Value = (definition?.DescriptionLocaKey).TranslateOrDefault();
        Context.Assets.LoadSprite(_illustration, definition?.SpriteId);
        OnInit();
    }

    /// <summary>Called when the popup closes, whichever way.</summary>
    public virtual void OnCloseClicked() { }

    protected abstract void OnInit();
    protected void Accept() => Context.ProcessCommand(new AcceptReminderInput(ReminderId));
    protected void Postpone() => Context.ProcessCommand(new PostponeReminderInput(ReminderId));
}
