namespace Hollowmere.Ui;

public enum ClaimButtonType { Claim, Unlock, TimedClaim, TimedUnlock, Free, Upgrade, Take }

/// <summary>The strategy for something that costs nothing, but may not be available yet.</summary>
/// <param name="availableFrom">The server time from which the player can claim.</param>
/// <param name="claimType">What the button says.</param>
/// <param name="showTimer">Whether the button shows the time until then.</param>
/// <param name="isAvailable">Returns whether there is anything to claim; null if there always is.</param>
public sealed class ClaimStrategy(
    PresentationContext context, DateTime availableFrom, ClaimButtonType claimType = ClaimButtonType.Claim,
    bool showTimer = false, Func<bool>? isAvailable = null)
    : TimedBuyButtonStrategy(context)
{
    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        UpdateState();
    }

    protected override void UpdateState()
    {
        if (!Button.Alive()) return;
        Button.SetContent(TextOf(claimType).Translate());
        if (!IsWaitingFor(availableFrom, showTimer)) Button.SetEnabled(isAvailable?.Invoke() != false);
    }

    public override void Refuse()
    {
        if (availableFrom > Context.ServerTime) ShowAvailability(availableFrom);
    }

    static string TextOf(ClaimButtonType type) => type switch
    {
        ClaimButtonType.Unlock => "GUI504",
        ClaimButtonType.Free => "GUI040",
        ClaimButtonType.Upgrade => "GUI015",
        ClaimButtonType.Take => "shop.take",
        _ => "GUI196",
    };
}

/// <summary>The strategy for something that is free, but only for players with an account for all games.</summary>
public sealed class OrvelIdStrategy(PresentationContext context, DateTime availableFrom) : TimedBuyButtonStrategy(context)
{
    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        UpdateState();
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => UpdateState());
    }

    protected override void UpdateState()
    {
        if (!Button.Alive() || IsWaitingFor(availableFrom)) return;
        Button.SetContent("GUI040".Translate());
        Button.SetEnabled(Context.GetModel<IGameModel>().HasOrvelIdRegistered);
    }
}
