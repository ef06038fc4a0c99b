namespace Hollowmere.Presentation;

public sealed partial class PresentationContext
{
    public PopupManager Popups => PopupManager.Instance;

    internal MerrowPopupsStorage PopupsStorage => field ??= new(this);

    void InjectPopups()
    {
        Popup<PresentationContext>.Inject(this);
        PopupMetadataHandler<PresentationContext>.Inject(this);
        Popups.Inject(EventAggregator, Pool, [typeof(PresentationContext).Assembly]);
        Popups.WhenMissing = () => Notifications.ShowTranslated("GUI1087");
    }
}
