/*
 * Checks what a player has entered, then stores it through GuildRegister.Found or Guild.Change.
 * Create and Edit each run their own checks first and share CheckForm for the fields; the first
 * failure decides the status. Only after Done does Fill copy the form into a document, since it
 * refuses nothing itself. A refused form is still answered, with session data that carries the
 * status, so Reply returns Refusal.None in either case.
 */
namespace Hollowmere.Server;

/// <summary>Handles the forms with which a player founds or edits a guild.</summary>
sealed class GuildForms : Life
{
    readonly GameServer _server;

    public GuildForms(GameServer server)
    {
        _server = server;
        Handle<CreateGuildInput>((player, form) => Reply(player, new GuildCreatedData { Guild = Create(player, form) }));
        Handle<EditGuildInput>((player, form) => Reply(player, new GuildEditedData { Guild = Edit(player, form) }));
    }

    static Refusal Reply(Player player, IGuildAnswerData answer)
    {
        player.Send(answer);
        return Refusal.None;
    }

    /// <summary>Founds a guild. The price is taken when the answer runs, here as in the game.</summary>
    GuildSessionData Create(Player player, CreateGuildInput input)
    {
        // Recast as an edit form, so that CheckForm and Fill serve both cases.
        var form =
            new EditGuildInput("", input.Name, input.Description, input.Type, input.Emblem, input.LevelFrom, input.Language, Version: 0);
        var price = player.Model.Get<GuildModel>().CreationPrice;
        var status = _server.Guilds.Of(player.StorageId) is not null ? GuildStatus.AlreadyInGuild
            : player.Model.Get<PlayerModel>().Level < _server.Guilds.LevelFrom ? GuildStatus.LevelTooLow
            : player.Model.Get<WarehouseModel>().GetAmount(price.Id) < price.Amount ? GuildStatus.TooPoor
            : CheckForm(player, form);
        if (status != GuildStatus.Done) return new() { Status = (int)status };
        // Found sets the ids and the league, which Fill leaves alone.
        var guild = _server.Guilds.Found(player.StorageId, Fill(new(), form, player));
        _server.Companions.PlanApplication(guild);
        return guild.Document.ToSessionData();
    }

    GuildSessionData Edit(Player player, EditGuildInput form)
    {
        var guild = _server.Guilds.Of(player.StorageId);
        // A form made from version 3 is outdated once version 4 is stored, so one editor does not
        // overwrite another's changes unseen.
        var status = guild is null || guild.Id != form.GuildId ? GuildStatus.NoSuchGuild
            : guild.RoleOf(player.StorageId) is not { CanEditGuild: true } ? GuildStatus.NotAllowed
            : form.Version < guild.Document.Version ? GuildStatus.Outdated
            : CheckForm(player, form);
        if (status != GuildStatus.Done) return new() { Id = form.GuildId, Status = (int)status };
        guild!.Change(document => Fill(document, form, player).Version++);
        return guild.Document.ToSessionData();
    }

    GuildStatus CheckForm(Player player, EditGuildInput form)
    {
        string name = GuildUtils.Normalize(form.Name);
        // The code is cast as it is, so what GuildUtils returns has to match the numbers in
        // GuildStatus.
        if (GuildUtils.CheckForm(player.Model, name, GuildUtils.Normalize(form.Description)) is not 0 and var code)
            return (GuildStatus)code;
        if (!Has<GuildTypeDefinition>(form.Type) || !Has<GuildLanguageDefinition>(form.Language) || !IsDrawable(form.Emblem))
            return GuildStatus.NotAllowed;
        // All creates the simulated guilds' documents if needed, so their names count too. The
        // guild being edited is left out, so it can keep its name.
        return _server.Guilds.All()
            .Exists(other => other.Id != form.GuildId && other.Document.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ? GuildStatus.NameTaken
            : GuildStatus.Done;
    }

    GuildDocument Fill(GuildDocument guild, EditGuildInput form, Player player)
    {
        (guild.Name, guild.Description) = (GuildUtils.Normalize(form.Name), GuildUtils.Normalize(form.Description));
        (guild.Type, guild.Emblem, guild.Language) = (form.Type, form.Emblem, form.Language);
        // Adjusts a level out of range instead of refusing it: with limits of 10 and 50, 3 becomes
        // 10 and 80 becomes 50.
        guild.LevelFrom = Math.Clamp(form.LevelFrom, _server.Guilds.LevelFrom, player.Model.Get<PlayerModel>().MaxLevel);
        return guild;
    }

    /// <summary>
    /// Both sprites come from one table, so each must also be marked for the part it plays.
    /// </summary>
    bool IsDrawable(GuildEmblem emblem) =>
        Has<GuildEmblemColorDefinition>(emblem.BaseColorId) && Has<GuildEmblemColorDefinition>(emblem.StyleColorId)
        && _server.Definitions.Find<GuildEmblemSpriteDefinition>(emblem.ImageId) is { IsImage: true }
        && _server.Definitions.Find<GuildEmblemSpriteDefinition>(emblem.StyleId) is { IsStyle: true };

    bool Has<T>(int id) where T : DefinitionBase, ISingleKeyDefinition, new() => _server.Definitions.Find<T>(id) is not null;
}
