namespace Hollowmere.Ui;

/// <summary>Shows the number and the name of a region on its button. The button's value is the region's ordering.</summary>
public sealed class RegionTabButtonHandler : OrvelKestraBehavior<PresentationContext>, IDataButtonHandler<int>
{
    [Wire] Text _regionText = null!, _regionNameText = null!;
    [Wire] GameNotificationBehaviour? _notification;

    /// <summary>The prefix of the notifications that the badge counts; without one, there is no badge.</summary>
    [Wire] string _notificationPrefix = "";

    public void Init(int data)
    {
        _notification.SetActiveSafe(_notificationPrefix != "");
        if (_notificationPrefix != "") _notification?.SetIdentifier($"{_notificationPrefix}{data}");
        if (Context.Definitions.Find<RegionDefinition>(region => region.Ordering == data) is not { } region) return;
        _regionText.Value = data.ToString(CultureInfo.InvariantCulture);
        _regionNameText.Value = region.NameLocaKey.Translate();
    }
}
