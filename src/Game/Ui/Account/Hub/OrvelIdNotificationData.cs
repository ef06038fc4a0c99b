namespace Corvane.Common.OrvelId;

/// <summary>The period in which a reward of the account is ready.</summary>
/// <param name="Name">The name of the reward.</param>
public sealed record OrvelIdNotificationData(string? Id, string? Name, DateTime NotifyFrom, DateTime NotifyTo)
{
    public bool IsForName(string name) => Name == name;
    public TimeSpan GetTimeToShow(DateTime now) => NotifyFrom - now;
}
