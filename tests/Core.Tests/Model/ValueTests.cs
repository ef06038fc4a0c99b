/*
 * Pins down the exact results of adding, merging, scaling, sorting and dating values. No game is
 * started here; the tests borrow just the start date of TestGame. The shared reward Mixed has a
 * zero amount, repeated ids and several categories, so that one input shows how Normalize and
 * MergeItems differ. Results are compared as whole values, so a change in rounding or order makes
 * a test fail.
 */
namespace Hollowmere.CoreTests.Model;

/// <summary>Tests the small value types: articles, items, rewards and timed activities.</summary>
public sealed class ValueTests
{
    /// <summary>
    /// The two containers share an id but differ in amount and in their last value, and article 2
    /// occurs twice, so every way of combining entries leaves a trace.
    /// </summary>
    static readonly Reward Mixed = Reward.Of(
    [
        new Item(ItemCategory.Container, 5, 0, 7), new Item(ItemCategory.Container, 5, 2, 0), new Item(ItemCategory.Train, 3, 1, 9),
        new Article(2, 10), new Article(2, 5),
    ]);

    [Fact]
    public void A_normalized_reward_lists_what_is_never_combined_first()
    {
        // Containers with amounts 0 and 2 come out as 3, as if the zero stood for one. The train
        // keeps its 9 and moves to the front.
        Assert.Equal(
            [new Item(ItemCategory.Train, 3, 1, 9), new Item(ItemCategory.Container, 5, 3, 0), new Article(2, 15)], Mixed.Normalize());

        // Unlike Normalize, this keeps the order of first appearance, adds 0 and 2 to 2, and
        // resets the last value to 0, also for the train.
        Mixed.MergeItems(out var merged);
        Assert.Equal([new Item(ItemCategory.Container, 5, 2, 0), new Item(ItemCategory.Train, 3, 1, 0), new Article(2, 15)], merged);
        Assert.Equal(RewardContent.Container | RewardContent.Train | RewardContent.Article, RewardUtils.GetContent(Mixed));
    }

    [Fact]
    public void Rewards_made_from_a_reward_leave_it_alone()
    {
        var reward = Reward.Of([new Article(Articles.Xp, 250), new Article(Articles.Gold, 3), new Item(ItemCategory.GuildReward, 1, 1, 0)]);

        Assert.Equal([100, 3, 1], reward.ClampXp(100).Select(item => item.Amount));
        // Articles alone are scaled: 250 becomes 375, 3 * 1.5 = 4.5 comes out as 4, and the guild
        // item stays at 1. Multiply below doubles that item as well.
        Assert.Equal([375, 4, 1], reward.MultiplyArticles(1.5m).Select(item => item.Amount));
        Assert.Equal([500, 6, 2], reward.Multiply(2).Select(item => item.Amount));
        Assert.Equal(2, reward.FilterVirtual().Count);
        // Merge puts the lists one after the other, 3 + 3 entries, without adding up equal ids.
        Assert.Equal(6, reward.Merge(reward).Count);
        Assert.Equal([250, 3, 1], reward.Select(item => item.Amount));
    }

    [Fact]
    public void An_empty_reward_answers_like_an_empty_list()
    {
        var none = new Reward(new Item(ItemCategory.None, 4, 1, 0));
        Assert.Empty(none);
        Assert.Empty(none.Normalize());
        Assert.Null(none.First(ItemCategory.Article));
        Assert.Equal(default, none.GetMetadata<Item>(RewardMetadata.DoubleEventPoints));
        // The two empty rewards differ here: the one made from a None item says false, the one
        // made from an empty list says true.
        Assert.Equal((false, true), (none.HasOnlyItems(ItemCategory.Article), Reward.Of([]).HasOnlyItems(ItemCategory.Article)));
    }

    [Fact]
    public void A_reward_carries_what_else_is_known_about_it()
    {
        var reward = new Reward([new Article(2, 1)]);
        reward.SetMetadata(RewardMetadata.DoubleEventPoints, new Item(ItemCategory.Consumable, 5, 1, 0));

        Assert.Equal(new Item(ItemCategory.Consumable, 5, 1, 0), reward.GetMetadata<Item>(RewardMetadata.DoubleEventPoints));
        // Asking for the wrong type is answered with false, not with an exception.
        Assert.False(reward.TryGetMetadata<List<int>>(RewardMetadata.DoubleEventPoints, out _));
    }

    [Fact]
    public void The_likeliest_outcome_comes_first()
    {
        var chances = new WeightedReward(new Reward(
            [new Item(ItemCategory.Article, 2, 1, 10), new(ItemCategory.Article, 3, 1, 60), new(ItemCategory.Article, 4, 1, 30)]));
        // Sorts in place by falling weight, which is the last argument of each item; the total
        // stays 10 + 60 + 30.
        chances.Sort();
        Assert.Equal(100, chances.TotalWeight);
        Assert.Equal([60, 30, 10], chances.Select(item => item.Weight));
    }

    [Fact]
    public void Only_the_same_articles_can_be_added()
    {
        Assert.Equal(new Article(3, 7), new Article(3, 2) + new Article(3, 5));
        Assert.Throws<InvalidOperationException>(() => new Article(3, 2) + new Article(2, 5));
        Assert.Throws<InvalidOperationException>(() => new Item(ItemCategory.Boost, 1, 1, 0) + new Item(ItemCategory.Boost, 2, 1, 0));

        var sums = new ArticleGroup { new Article(2, 5), new Article(3, 1), new Article(2, -2) };
        sums.Multiply(1.5f);
        // Article 2 sums to 5 - 2 = 3, and 3 * 1.5 = 4.5 becomes 5; article 3 goes from 1.5 to 2.
        // Halves go up here, whereas MultiplyArticles turns 4.5 into 4.
        Assert.Equal([new Article(2, 5), new Article(3, 2)], sums.ToArray());
    }

    /// <summary>
    /// Ids 16, 17 and 21 are no articles even with an amount, and 17 is free although its amount is
    /// 10. The ordinary article 3 is free, and no longer an article, once its amount is 0.
    /// </summary>
    [Theory]
    [InlineData(16, 1, false, false)]
    [InlineData(17, 10, false, true)]
    [InlineData(21, 1, false, false)]
    [InlineData(3, 0, false, true)]
    [InlineData(3, 5, true, false)]
    public void Some_articles_only_mark_how_a_price_is_paid(int id, int amount, bool isArticle, bool isFree) =>
        Assert.Equal((isArticle, isFree), (new Article(id, amount).IsArticle(), new Article(id, amount).IsFree()));

    /// <summary>
    /// Each phase includes its first moment and excludes its last. The activity is visible from
    /// hour 1 until just before hour 5 and playable from hour 3 until just before hour 4. Status
    /// alone does not tell visibility: at 0:30 and 1:30 it is the same.
    /// </summary>
    [Theory]
    [InlineData(0, 30, TimedActivityStatus.WaitingForActivation, false, false)]
    [InlineData(1, 30, TimedActivityStatus.WaitingForActivation, true, false)]
    [InlineData(2, 0, TimedActivityStatus.Activating, true, false)]
    [InlineData(3, 0, TimedActivityStatus.Running, true, true)]
    [InlineData(4, 0, TimedActivityStatus.Expiring, true, false)]
    [InlineData(5, 0, TimedActivityStatus.Expired, false, false)]
    public void A_phase_begins_exactly_at_its_moment(int hour, int minute, TimedActivityStatus status, bool isVisible, bool isPlayable)
    {
        DateTime At(int h, int m = 0) => TestGame.Start.Date.AddHours(h).AddMinutes(m);
        var activity = new TimedActivity(At(1), At(2), At(3), At(4), At(5));
        var time = At(hour, minute);

        // GetStatus is called on the nullable type, so that a missing activity has an answer too,
        // namely Invalid.
        Assert.Equal(
            (status, isVisible, isPlayable),
            (((TimedActivity?)activity).GetStatus(time), activity.IsVisible(time), activity.IsPlayable(time)));
        Assert.Equal(TimedActivityStatus.Invalid, ((TimedActivity?)null).GetStatus(time));
    }
}
