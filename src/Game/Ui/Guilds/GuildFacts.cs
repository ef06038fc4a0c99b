namespace Hollowmere.Ui;

/// <summary>Shows the texts about a guild, as many of them as the template has places for.</summary>
public sealed class GuildFacts : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<GuildEmblemView> _emblems = [];
    [Wire] Text? _nameText, _descriptionText, _typeText, _typeHintText, _languageText, _levelFromText, _membersText, _leagueText, _codeText;

    public void Init(GuildData guild)
    {
        var type = Context.Definitions.Get<GuildTypeDefinition>(guild.Type);
        foreach (var emblem in _emblems) emblem.Init(guild);
        _nameText?.Value = Context.AppendDebugId(guild.Name, guild.Id);
        _descriptionText?.Value = guild.Description;
        _typeText?.Value = type.NameLocaKey.Translate().Colorize(type.Color);
        _typeHintText?.Value = type.DescriptionLocaKey.Translate();
        _languageText?.Value = Context.Definitions.Get<GuildLanguageDefinition>(guild.Language).NameLocaKey.Translate();
        _levelFromText?.Value = "guild.level_from".Translate(guild.LevelFrom);
        _membersText?.Value = $"{guild.MemberCount}/{Context.GetModel<IGuildModel>().MaxMembers}";
        _leagueText?.Value = Context.Definitions.Find<LeagueDefinition>(guild.League.LeagueId)?.Title() ?? "";
        _codeText?.Value = guild.ShortId;
    }
}
