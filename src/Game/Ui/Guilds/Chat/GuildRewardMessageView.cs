/*
 * Shows a shared gift with its reward, countdown and claim button. The message gives the gift's
 * id, category and expiry, and the definition found by that category gives the text, reward and
 * icon. A click leads to ClaimReward, which checks the model and the server's time before it sends
 * the command.
 */
namespace Hollowmere.Ui;

/// <summary>A gift that a member shares with all others.</summary>
public sealed class GuildRewardMessageView : GuildMessageView
{
    const string DefaultIcon = "icon/gift";

    [Wire] Text _contentText = null!;
    [Wire] Image _giftImage = null!;
    [Wire] RewardView _rewardView = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _claimButton = null!;

    public override bool IsHandled(ChatMessageData data) => data.Category == ChatMessageCategory.Reward;

    protected override void Show()
    {
        if (!Message.TryConvertContent(out GuildRewardData gift))
            Log.Error($"Unable to convert message content to GuildRewardData. Content: {Message.Content}", "GuildRewardMessageView:Init");
        var definition = Context.Definitions.Find<GuildRewardDefinition>(gift.Category);
        bool isOwn = IsLocal(Message.Author);
        // The giver can't claim their own gift, and without a definition there is no reward to
        // offer.
        _claimButton.SetActive(definition != null && !isOwn);
        _claimButton.SetOnClickListener(() => ClaimReward(gift));
        _contentText.Value = (isOwn ? "GLD254" : definition?.ContentLocaKey).Translate();
        _rewardView.Init(definition?.Reward ?? default);
        _countdown.Init(gift.ExpiresAt, "GUI344".Translate(), "guild.gift_ends".Translate());
        Context.Assets.LoadSprite(_giftImage, definition?.SpriteId ?? DefaultIcon);
    }

    void ClaimReward(GuildRewardData gift)
    {
        if (Context.GetModel<IGuildModel>().IsClaimed(gift.Id)) return;
        if (gift.IsExpired(Context.ServerTime))
        {
            Context.Notifications.ShowTranslated("GUI907");
            // GuildChatList refreshes on this event and sorts out its rows anew, which removes the
            // expired gift.
            Context.EventAggregator.TriggerAsync(new GuildPresentationEvents.OnChatMessageExpired(Message));
            return;
        }
        Context.Sounds.PlayAudioClip(GenericAudioClip.collect_clicked);
        Context.ProcessCommand(new ClaimGuildRewardInput(gift.Id, gift.Category));
        _rewardView.AnimateArticles();
    }
}
