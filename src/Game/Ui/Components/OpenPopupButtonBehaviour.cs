namespace Hollowmere.Ui;

/// <summary>Beside a button that opens a popup which needs no data.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] string _popupId = "";

    protected override void WhenCreated() => Get<Button>()!.SetOnClickListener(() => Context.Popups.Open(_popupId));
}
