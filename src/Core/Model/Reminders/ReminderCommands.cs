namespace Hollowmere.Models.Reminders;

public interface IReminderInput : ICommandInputData
{
    string Category { get; }
    int ContextId { get; }
}

public readonly record struct AcceptReminderInput(string Category, int ContextId) : IReminderInput
{
    public AcceptReminderInput(ReminderId id) : this(id.Category, id.ContextId) { }
}

public readonly record struct InteractReminderInput(string Category, int ContextId) : IReminderInput
{
    public InteractReminderInput(ReminderId id) : this(id.Category, id.ContextId) { }
}

public readonly record struct PostponeReminderInput(string Category, int ContextId) : IReminderInput
{
    public PostponeReminderInput(ReminderId id) : this(id.Category, id.ContextId) { }
}

/// <summary>Removes a reminder that the player has answered. The server decides whether and when it comes again.</summary>
public abstract class AnswerReminder<TInput> : CommandBase<GameModelContext, TInput> where TInput : IReminderInput
{
    protected override ICommandOutputData Execute(TInput input)
    {
        Context.Get<ReminderModel>().Remove(new(input.Category, input.ContextId));
        return CommandOutput.Server;
    }
}

[Command("Reminder:Accept")]
public sealed class AcceptReminder : AnswerReminder<AcceptReminderInput>;

[Command("Reminder:Interact")]
public sealed class InteractReminder : AnswerReminder<InteractReminderInput>;

[Command("Reminder:Postpone")]
public sealed class PostponeReminder : AnswerReminder<PostponeReminderInput>;

public sealed class ReminderReceivedData : ICommandData
{
    public string Category { get; set; } = "";
    public int ContextId { get; set; }
    public DateTime RemindsAt { get; set; }
}

[BackendCommand("Reminder:New")]
public sealed class ReminderReceived : BackendCommandBase<GameModelContext, ReminderReceivedData>
{
    protected override void Execute(ReminderReceivedData data) =>
        Context.Get<ReminderModel>().Change(new(data.Category, data.ContextId), data.RemindsAt);
}
