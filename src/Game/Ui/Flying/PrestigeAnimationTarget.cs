namespace Hollowmere.Ui;

/// <summary>Takes the articles that the tracks of a prestige count.</summary>
public sealed class PrestigeAnimationTarget : ItemAnimationTarget
{
    [Wire] string _prestigeCategory = "last_level";

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Context.GetModel<IPrestigeModel>().Get(_prestigeCategory) is not { } prestige) return;
        var tracks = Context.GetModel<IMilestoneModel>().ByIds(prestige.Definition.MilestoneIds).OfType<MilestoneData>();
        SetHandledIds(ItemCategory.Article, tracks.Select(static track => track.GetMilestoneArticle().Id).Distinct());
    }
}
