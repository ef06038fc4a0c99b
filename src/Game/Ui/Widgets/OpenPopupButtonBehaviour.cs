namespace Hollowmere.Ui;

/// <summary>Beside a button that opens a popup which needs no data.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] PopupName _popupId;
    [Wire] Button _button = null!;

    protected override void WhenCreated() => _button.SetOnClickListener(() => Context.Popups.Open(_popupId.Id));
}
