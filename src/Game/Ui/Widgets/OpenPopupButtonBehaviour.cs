namespace Hollowmere.Ui;

/// <summary>Lets a button open a popup that needs no parameters.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] PopupName _popupId;
    [Wire] Button _button = null!;

    protected override void WhenCreated() => _button.SetOnClickListener(() => Context.Popups.Open(_popupId.Id));
}
