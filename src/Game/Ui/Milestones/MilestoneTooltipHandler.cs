namespace Hollowmere.Ui;

/// <summary>Answers a click on a reward that cannot be claimed: shows what it is, or says what is missing.</summary>
/// <param name="onTurntableClosed">The way back to the popup of the track.</param>
public sealed class MilestoneTooltipHandler(PresentationContext context, Action? onTurntableClosed)
{
    public Action? OnTurntableClosed { get; } = onTurntableClosed;

    public void ShowLockedTooltip(MilestoneRewardDefinition row)
    {
        if (!TryShowPreview(row)) context.Notifications.ShowTranslated("GUI769");
    }

    /// <param name="isOver">Whether no more progress can be made on its track.</param>
    public void ShowUnlockedTooltip(MilestoneRewardDefinition row, bool isOver)
    {
        if (TryShowPreview(row)) return;
        context.Notifications.Show(context.GetModel<IMilestoneModel>().ById(row.MilestoneId)!.Progress >= row.MarkAmount
            ? "GUI1233".Translate()
            : isOver ? "track.over".Translate()
            : row.Milestone.Category == MilestoneCategory.Region ? "track.region".Translate(row.MarkAmount)
            : "GUI1000".Translate(row.MarkAmount, row.Milestone.ArticleToCollect.GetNameLocaKey(row.MarkAmount).Translate()));
    }

    public bool TryShowPreview(MilestoneRewardDefinition row) => row.Reward.Any(static item => item.Id != ItemCategory.Article)
        && (row.Reward.First().TryShowTrain(context, OnTurntableClosed) || TryShowItem(row.Reward.First()));

    public bool TryShowItem(Item item)
    {
        if (item.Id is ItemCategory.Container or ItemCategory.RewardPool)
        {
            context.Popups.Open(new ContainerDropsParameters([item]));
            return true;
        }
        bool hasPreview = item.Id switch
        {
            ItemCategory.Consumable or ItemCategory.Boost or ItemCategory.EventBoost or ItemCategory.EndlessBoost => true,
            ItemCategory.UnlockedContent =>
                context.Definitions.Get<UnlockedContentDefinition>(item.Value).ContentCategory == UnlockedContentCategory.Avatar,
            _ => false,
        };
        if (hasPreview) context.Popups.Open(new ItemPreviewParameters(item));
        return hasPreview;
    }
}
