using Corvane.Common.Localization;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Free, but only every now and then. Where the game shows no videos, nothing stands between the click and the reward.</summary>
/// <param name="context">The presentation.</param>
/// <param name="availableFrom">A time of the server.</param>
/// <param name="isAvailable">Whether it can be had at all.</param>
/// <param name="onStarted">Hears when the player has asked for it.</param>
/// <param name="customText">On the button, ready to be shown.</param>
public sealed class VideoStrategy(
    PresentationContext context, DateTime availableFrom, Func<bool>? isAvailable = null,
    Action<DateTime>? onStarted = null, string? customText = null)
    : TimedBuyButtonStrategy(context)
{
    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        UpdateState();
    }

    public override void OnButtonClick(Action<bool> onClick)
    {
        onStarted?.Invoke(Context.ServerTime);
        onClick(true);
    }

    protected override void UpdateState()
    {
        if (!Button.Alive() || IsWaitingFor(availableFrom)) return;
        Button.SetContent(customText ?? "GUI040".Translate());
        Button.SetEnabled(isAvailable?.Invoke() != false);
    }
}
