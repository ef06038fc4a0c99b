namespace Hollowmere.Ui;

/// <summary>Finds the way to the articles of a season: they come from the guild's trade centre.</summary>
public sealed class SeasonNavigationHandler(PresentationContext context, ArticleNavigationSettings settings)
    : NavigationHandler(context, settings)
{
    const string View = "theatre";

    public override string ButtonId => "SeasonNavigator";

    public override ArticleWay? Find(ArticleDefinition article)
    {
        if (!Context.Guild.HasTradeCenter || Context.GetModel<ISeasonModel>().Current?.Definition.Articles.Contains(article.Id) != true)
            return null;
        return new(
            "GLD231".Translate(), Settings.Season, () => Context.ScreenNavigator.NavigateToGuild(GuildTabs.TradeCenter, article.Id), View,
            "article.from_guild".Translate());
    }
}
