namespace Hollowmere.Minigames;

public sealed class TrainTrisParameters(int eventId, int trainTrisId, Action? onClose) : MinigameScreenParameters
{
    public int EventId => eventId;
    public int TrainTrisId => trainTrisId;
    public Action? OnClose => onClose;
}
