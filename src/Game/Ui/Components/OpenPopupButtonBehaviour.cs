namespace Hollowmere.Ui;

/// <summary>Beside a button that opens a popup which needs no data.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ReferencablePopup _popup = new();

    protected override void WhenStarted()
    {
        if (_popup.Type is { } popup) Get<Button>()?.SetOnClickListener(() => Context.Popups.OpenByType(popup));
    }
}
