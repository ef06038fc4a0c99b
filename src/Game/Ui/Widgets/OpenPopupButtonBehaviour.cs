namespace Hollowmere.Ui;

/// <summary>Beside a button that opens a popup which needs no data.</summary>
public sealed class OpenPopupButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] string _popupId = "";
    [Wire] Button _button = null!;

    protected override void WhenCreated()
    {
        if (!Context.Popups.Has(_popupId)) Log.Error($"{Object.Path}: there is no popup '{_popupId}'.");
        _button.SetOnClickListener(() => Context.Popups.Open(_popupId));
    }
}
