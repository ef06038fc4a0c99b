namespace Hollowmere.Ui;

/// <param name="LeagueId">The league of the player's guild; null without a guild.</param>
[PopupData(PopupIds.LeagueInfo)]
public readonly record struct LeagueInfoParameters(int? LeagueId);

[PopupData(PopupIds.LeagueCompetitionInfo)]
public readonly record struct LeagueCompetitionInfoParameters(int LeagueId);

/// <summary>All leagues as a flight of stairs.</summary>
public sealed class LeagueInfoPopup : MerrowPopup<LeagueInfoParameters>
{
    [Wire] UiRect _ranksParent = null!;
    [Wire] LeagueRankView _rankPrefab = null!;
    [Wire] float _minRankHeight = 50;

    protected override void Init()
    {
        var leagues = Context.Definitions.Get<LeagueDefinition>()!.OrderBy(static league => league.Ordering).ToList();
        float step = (_ranksParent.Size.Y - _minRankHeight) / Math.Max(leagues.Count, 1);
        Context.Pool.ReturnChildren(_rankPrefab, _ranksParent);
        foreach (var (i, league) in leagues.Index())
            Context.Pool.Retrieve(_rankPrefab, _ranksParent)!.Init(league, _minRankHeight + step * i, league.Id == Parameters.LeagueId);
    }
}

/// <summary>One step of the stairs. A click shows how guilds move up and down from there.</summary>
public sealed class LeagueRankView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TextDoubleIconTextButtonComponent _stair = null!;
    [Wire] Image _ground = null!, _icon = null!;
    [Wire] GuildEmblemView _emblem = null!;
    [Wire] UiRect _selection = null!;

    public void Init(LeagueDefinition league, float height, bool isSelected)
    {
        _stair.Object.Rect!.SetSize(Axis.Vertical, height);
        _stair.Initialize(_ => Context.Popups.Open(new LeagueCompetitionInfoParameters(league.Id)));
        _ground.Color = league.Color;
        Context.Assets.LoadSprite(_icon, league.SpriteId);
        _stair.InfoText.Value = league.NameLocaKey.Translate();
        (_stair.FirstImageText.Amount, _stair.SecondImageText.Amount) = (league.PromoteCount, league.DemoteCount);
        _stair.FirstImageText.SetActive(league.PromoteCount > 0);
        _stair.SecondImageText.SetActive(league.DemoteCount > 0);
        _selection.SetActive(isSelected);
        var guild = isSelected ? Context.GetModel<IGuildModel>().Current : null;
        _emblem.SetActive(guild != null);
        _icon.SetActive(guild == null);
        if (guild != null) _emblem.Init(guild);
    }
}

/// <summary>Shows how many guilds move up and down when a league ends.</summary>
public sealed class LeagueCompetitionInfoPopup : MerrowPopup<LeagueCompetitionInfoParameters>
{
    [Wire] Text _title = null!;
    [Wire] Image _ground = null!, _icon = null!;
    [Wire] Text _promoteText = null!;
    [Wire] Text _demoteText = null!;
    [Wire] UiRect _promotePanel = null!;
    [Wire] UiRect _demotePanel = null!;

    protected override void Init()
    {
        var league = Context.Definitions.Find<LeagueDefinition>(Parameters.LeagueId) ?? new();
        _title.Value = league.Title();
        _ground.Color = league.Color;
        Context.Assets.LoadSprite(_icon, league.SpriteId);
        _promoteText.Value = "GLD170".Translate(league.PromoteCount);
        _demoteText.Value = "GLD171".Translate(league.DemoteCount);
        _promotePanel.SetActive(league.PromoteCount > 0);
        _demotePanel.SetActive(league.DemoteCount > 0);
    }
}

public static class LeagueExtensions
{
    public static string Title(this LeagueDefinition league) => "GLD164".Translate(league.NameLocaKey.Translate());
}
