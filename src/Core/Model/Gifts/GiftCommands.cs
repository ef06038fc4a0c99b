/*
 * Lets the player claim gifts and the backend deliver new ones, all through GiftModel. Both claim
 * commands look the gift up in Validate, which refuses with a GiftErrors code, and again in
 * Execute, which therefore relies on Validate having passed. The gifts inside a group go through
 * ClaimGift, which pays them; the group itself goes through ClaimGroupedGift, which pays nothing.
 */
namespace Hollowmere.Models.Gifts;

public readonly record struct ClaimGiftInput(string Id) : ICommandInputData;

/// <summary>Claims a gift, even if a group gift hides it: a group is claimed by claiming each of its gifts.</summary>
[Command(CommandName)]
public sealed class ClaimGift : CommandBase<GameModelContext, ClaimGiftInput>
{
    const string CommandName = "Gift:Claim";

    protected override ValidationResult Validate(ClaimGiftInput input)
    {
        if (Find(Context, input.Id, CommandName) is not { } gift) return Fail(GiftErrors.DoesNotExist);
        if (gift.IsGroup) return Fail(GiftErrors.IsGrouped);
        // The window includes its start but not its end: a gift available from 10:00 to 12:00
        // passes at 10:00 and fails at 12:00.
        return gift.IsAvailable(Context.ServerTime) ? Pass() : Fail(GiftErrors.NotAvailable);
    }

    protected override ICommandOutputData Execute(ClaimGiftInput input)
    {
        var gifts = Context.Get<GiftModel>();
        var gift = gifts.Get(input.Id, includeUnavailable: true)!;
        Context.AddReward(gift.Reward, RewardOptions.None);
        gifts.Claim(gift);
        return CommandOutput.Server;
    }

    internal static GiftData? Find(GameModelContext context, string id, string commandName)
    {
        // The flag lets gifts be found that a group hides, and leaves the check of the time to the
        // caller. A claimed gift still comes back as null, so a second claim ends in DoesNotExist.
        var gift = context.Get<GiftModel>().Get(id, includeUnavailable: true);
        if (gift is null) Log.Error($"There is no gift with this id! id={id}", commandName);
        return gift;
    }
}

public sealed record ClaimGroupedGiftInput(string Id) : ICommandInputData;

/// <summary>Removes a group gift. Its gifts have already been paid.</summary>
[Command]
public sealed class ClaimGroupedGift : CommandBase<GameModelContext, ClaimGroupedGiftInput>
{
    protected override ValidationResult Validate(ClaimGroupedGiftInput input)
    {
        if (ClaimGift.Find(Context, input.Id, "Gift:ClaimGroup") is not { } gift) return Fail(GiftErrors.DoesNotExist);
        return gift.IsGroup ? Pass() : Fail(GiftErrors.NotGrouped);
    }

    protected override ICommandOutputData Execute(ClaimGroupedGiftInput input)
    {
        var gifts = Context.Get<GiftModel>();
        gifts.Claim(gifts.Get(input.Id, includeUnavailable: true)!);
        return CommandOutput.Client;
    }
}

public sealed class GiftAddedData : ICommandData
{
    public GiftSessionData Gift { get; set; } = new();
}

[BackendCommand("Gift:Add")]
public sealed class GiftAdded : BackendCommandBase<GameModelContext, GiftAddedData>
{
    /// <summary>
    /// TryAdd ignores an id that it knows already, so a repeated delivery adds nothing and raises
    /// no event.
    /// </summary>
    protected override void Execute(GiftAddedData data) => Context.Get<GiftModel>().TryAdd(data.Gift);
}

/// <summary>A code that the player typed.</summary>
[AsyncCommand("GiftCode:Redeem")]
public readonly record struct RedeemGiftCodeInput(string Code) : ICommandInputData;
