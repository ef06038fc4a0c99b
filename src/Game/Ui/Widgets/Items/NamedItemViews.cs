/*
 * Two item views that let ItemView.Init fill in the usual parts and then adjust the result: one
 * can put the amount before the name, the other shows or hides a chest image.
 */
namespace Hollowmere.Ui;

/// <summary>An item in one line of words: "3x Iron box".</summary>
public sealed class ItemElementNameBehaviour : ItemView
{
    [Wire] bool _includeAmount;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        // Has to run first, because AddAmount builds on the name that this sets.
        base.Init(item, textColor, backgroundColor);
        if (_includeAmount) AddAmount(item);
    }

    void AddAmount(Item item)
    {
        string amount = $"{item.Amount:N0}x";
        if (item.Id == ItemCategory.Container)
            amount = amount.Colorize(Context.Definitions.Get<ContainerDefinition>(item.Value).ContainerType.TextColor);
        // Wraps the name that is already shown, so a second call without the base Init in between
        // would add the amount twice.
        NameText?.Set($"<size=46>{amount}</size> {NameText.Content}");
    }
}

/// <summary>A pass as a reward: it shows whether an endless chest comes with it.</summary>
public sealed class RewardPassItemView : ItemView
{
    [Wire] Image _chestImage = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor);
        _chestImage.SetActive(
            item.Id == ItemCategory.UnlockedContent && HasEndlessChest(Context.Definitions.Get<UnlockedContentDefinition>(item.Value)));
    }

    /// <summary>
    /// A milestone or pass definition that is null counts as no chest, since null is not equal to
    /// true.
    /// </summary>
    bool HasEndlessChest(UnlockedContentDefinition unlock) =>
        unlock.ContentCategory == UnlockedContentCategory.Milestone
        && Context.GetModel<IMilestoneModel>().ById(unlock.ContentId)?.PassDefinition?.HasEndlessChest == true;
}
