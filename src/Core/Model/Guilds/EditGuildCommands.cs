/*
 * Checks the form for a new or edited guild and sends it to the backend. Each command normalizes
 * the texts, works out a status and hands both to SendUnless, which either raises the command's
 * failure event or starts the request. The answer is handled later in Send, so a failure found
 * here and one reported by the server reach listeners as the same event. Neither command changes
 * the guild model itself.
 */
namespace Hollowmere.Models.Guilds;

/// <summary>
/// The attribute names the primary constructor as the one for JSON, since there is a second one
/// that copies a form.
/// </summary>
[AsyncCommand("Guild:Create")]
[method: JsonConstructor]
public readonly record struct CreateGuildInput(
    string GuildId, string Name, string Description, int Type, GuildEmblem Emblem, int LevelFrom, int Language) : ICommandInputData
{
    public CreateGuildInput(GuildSessionData form)
        : this(form.Id, form.Name, form.Description, form.Type, form.Emblem, form.LevelFrom, form.Language) { }
}

/// <summary>
/// Unlike the input for a new guild, this one carries the version that the form was based on, so
/// that an outdated edit can be refused.
/// </summary>
[AsyncCommand("Guild:Edit")]
[method: JsonConstructor]
public readonly record struct EditGuildInput(
    string GuildId, string Name, string Description, int Type, GuildEmblem Emblem, int LevelFrom, int Language, int Version)
        : ICommandInputData
{
    public EditGuildInput(GuildSessionData form)
        : this(form.Id, form.Name, form.Description, form.Type, form.Emblem, form.LevelFrom, form.Language, form.Version) { }
}

/// <summary>Sends a guild's form in a request of its own, since the player waits for the answer.</summary>
public abstract class GuildFormCommand<TInput> : CommandBase<GameModelContext, TInput> where TInput : ICommandInputData
{
    protected GuildModel Guild => Context.Get<GuildModel>();

    protected abstract IEvent Failure(TInput input, int status);

    /// <summary>
    /// Status 0 lets the input through. Any other value is reported through Failure and gives null,
    /// with nothing sent.
    /// </summary>
    protected CommandOutput? SendUnless(int status, TInput input)
    {
        if (status != 0)
        {
            Context.EventAggregator.TriggerAsync(Failure(input, status));
            return null;
        }
        // The request isn't awaited: the command returns at once, and the outcome shows only in
        // Send. Without a client nothing is sent.
        if (Context.Environment.Client is { } client) Send(client.Backend, input).Forget();
        return CommandOutput.Client;
    }

    async Task Send(BackendFacade backend, TInput input)
    {
        var answer = await backend.SendApiCommandAsync<CommandResponseData>(input);
        // Both the success flag and error code 0 are needed. Otherwise the error code becomes the
        // status of the failure event.
        if (answer is { Success: true, Error.Code: 0 }) backend.HandleResponseData(answer);
        else Context.EventAggregator.TriggerAsync(Failure(input, (int)answer.Error.Code));
    }
}

[Command]
public sealed class CreateGuildCommand : GuildFormCommand<CreateGuildInput>
{
    protected override ICommandOutputData? Execute(CreateGuildInput input)
    {
        // A player who has a guild can't found another; this ends without an event.
        if (Guild.Current is not null) return null;
        // Normalizing comes before the check, so the texts that are checked are exactly those that
        // are sent.
        input = input with { Name = GuildUtils.Normalize(input.Name), Description = GuildUtils.Normalize(input.Description) };
        return SendUnless(GuildUtils.CheckForm(Context, input.Name, input.Description), input);
    }

    protected override IEvent Failure(CreateGuildInput input, int status) => new GuildEvents.OnGuildCreateFailed(status);
}

[Command]
public sealed class EditGuildCommand : GuildFormCommand<EditGuildInput>
{
    public const int NameInvalid = 20006;
    public const int DescriptionInvalid = 20007;
    public const int ProfanityInName = 10030;
    public const int ProfanityInDescription = 10031;
    public const int OutdatedData = 20004;
    public const int EditNotAllowed = 20201;
    public const int NotFound = 20103;

    protected override ICommandOutputData? Execute(EditGuildInput input)
    {
        input = input with { Name = GuildUtils.Normalize(input.Name), Description = GuildUtils.Normalize(input.Description) };
        return SendUnless(CheckForm(input), input);
    }

    protected override IEvent Failure(EditGuildInput input, int status) => new GuildEvents.OnGuildUpdateFailed(input.GuildId, status);

    /// <summary>
    /// The first failing check decides: the guild, then the player's right to edit, then the
    /// version, then the texts. A form of version 3 for a guild at version 4 gives OutdatedData,
    /// while an equal or higher version goes on to the texts.
    /// </summary>
    int CheckForm(EditGuildInput input)
    {
        if (Guild.Current is not { } guild || guild.Id != input.GuildId) return NotFound;
        if (Guild.PlayerRole is not { CanEditGuild: true }) return EditNotAllowed;
        return input.Version < guild.Version ? OutdatedData : GuildUtils.CheckForm(Context, input.Name, input.Description);
    }
}
