namespace Hollowmere.Ui;

/// <summary>Lets a button open a popup that needs no parameters.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;

    [Wire]
    public ReferencablePopup Popup { get; private set; }

    protected override void WhenCreated() => _button.SetOnClickListener(() => Context.Popups.Open(Popup.Id));
}
