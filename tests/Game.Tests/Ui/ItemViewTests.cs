/*
 * Checks what item views put on screen and how StringUtils.Strip filters typed text. The view
 * tests start a RunningGame, clone a template under the PopupsParent, hand it its data through
 * Init and then read its child components. The game has to be started first, because definitions,
 * translations and the popup parent are read from it.
 */
using Definitions;
using Hollowmere.Models.Containers;

namespace Hollowmere.GameTests;

public sealed class ItemViewTests
{
    [Fact]
    public void Each_kind_of_view_says_what_matters_of_its_item()
    {
        using var game = new RunningGame();
        game.Start();
        var train = game.Context.Definitions.Get<TrainDefinition>(103);
        // The name comes from the definition and its translation, so this case follows both if
        // they change.
        string box = game.Context.Definitions.Get<ContainerDefinition>(1).ContainerType.NameLocaKey.Translate();
        (string Template, Item Item, string Text)[] cases =
        [
            ("ItemSmall", new(ItemCategory.Article, Articles.Gold, 1_159_999, 0), "1M"),
            ("ArticleItemView", new(ItemCategory.Article, Articles.Gems, 5, 0), "+5"),
            ("ArticleItemView", new(ItemCategory.Article, Articles.Gems, 0, 0), "0"),
            ("BoostItemView", new(ItemCategory.Boost, 1, 5400, 0), "1h"),
            ("BoostItemView", new(ItemCategory.EndlessBoost, 1, 5400, 0), "No time limit"),
            ("AggregateBoostItemView", new(ItemCategory.Boost, 4, 1, 0), "4"),
            ("ContainerItemView", new(ItemCategory.Container, 1, 1, 0), box),
            ("RewardTrainItemView", new(ItemCategory.Train, train.Id, 1, 0), $"{train.MinPower()}/{train.MaxPower()}"),
            ("ItemElementNameBehaviour", new(ItemCategory.Article, Articles.Gold, 3, 0), "<size=46>3x</size> Gold"),
            ("ItemElementNameBehaviour", new(ItemCategory.Article, Articles.Keys, 1, 0), "<size=46>1x</size> Key"),
            ("ItemElementNameBehaviour", new(ItemCategory.Article, Articles.Keys, 2, 0), "<size=46>2x</size> Keys"),
        ];
        foreach (var (template, item, text) in cases)
        {
            var view = EngineObject.Clone(Assets.Load<ItemView>(template), RunningGame.Find<PopupsParent>()!.Transform);
            view.Init(item);
            var texts = new List<Text>();
            view.GetAllInChildren(texts);
            // A view may hold further texts, so one exact match is enough. Amounts are cut, not
            // rounded up: 1_159_999 reads 1M, and 5400 reads 1h although it is an hour and a half
            // in seconds.
            Assert.Contains(text, texts.Select(static one => one.Value));
        }
    }

    [Fact]
    public void A_reward_that_is_shown_again_has_each_train_only_once()
    {
        using var game = new RunningGame();
        game.Start();
        var view = EngineObject.Clone(Assets.Load<RewardView>("RewardTiles"), RunningGame.Find<PopupsParent>()!.Transform);
        // The second Init must replace the tile of the first; if it appended, two ItemViews would
        // be found below.
        for (int time = 1; time <= 2; time++) view.Init(new(new Item(ItemCategory.Train, 103, 1, 0)));
        var shown = new List<ItemView>();
        view.GetAllInChildren(shown);
        Assert.Single(shown);
    }

    /// <summary>
    /// The first filter takes out &lt;, &gt; and / but leaves the ampersand. The second takes out
    /// &amp; and ö but keeps the spaces on both sides of &amp;, hence the double space. Null comes
    /// back as null.
    /// </summary>
    [Theory]
    [InlineData("<b>Fox & Sons</b>", StringUtils.RichTextCharacters, "bFox & Sonsb")]
    [InlineData("Fox & Söhne 2", StringUtils.AlphanumericWithSpaces, "Fox  Shne 2")]
    [InlineData(null, StringUtils.RichTextCharacters, null)]
    public void Typed_text_loses_what_its_filter_forbids(string? typed, string filter, string? kept) =>
        Assert.Equal(kept, StringUtils.Strip(typed, filter));
}
