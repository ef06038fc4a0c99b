using System.Text;

namespace Hollowmere.Ui;

/// <summary>Shows the player's id and the version in a corner while the game starts, and always to developers.</summary>
public sealed class GameInfoBehaviour : OrvelKestraBehavior<PresentationContext>
{
    Text Text => field ??= Get<Text>()!;

    protected override void WhenStarted()
    {
        Context.EventAggregator.RegisterOnce<MainContext.OnLoginSucceded>(_ => UpdateInfo());
        Context.EventAggregator.RegisterOnce<GameModelContext.OnInitialized>(_ => UpdateInfo());
        UpdateInfo();
    }

    void UpdateInfo()
    {
        if (!Text.Alive()) return;
        var config = Context.AppConfig;
        var game = Context.GetModel<IGameModel>();
        var info = new StringBuilder();
        if (Context.SessionInfo.LoginData?.Profile?.PlayerId is { } player) info.Append("PID: ").Append(player);
        info.AppendLine().Append(config.ClientVersion);
        if (Context.GameModel.Definitions is { } definitions) info.Append($" ({definitions.Version})");
        if (config.IsDevelopment && game != null) info.AppendLine().Append(game.Environment).Append('-').Append(game.EnvironmentName);
        Text.Value = info.ToString();
        Object.Active = config.IsDevelopment || game == null;
    }
}

/// <summary>The server's clock, for developers.</summary>
public sealed class GameServerTimeBehaviour : OrvelKestraBehavior<PresentationContext>
{
    Text Text => field ??= Get<Text>()!;

    protected override void WhenStarted() => Object.Active = Context.AppConfig.IsDevelopment;
    protected override void WhenEnabled() => Schedule(UpdateServerTime, 0, 1);

    void UpdateServerTime() => Text.Value = Context.ServerTime.ToString(CultureInfo.InvariantCulture);
}
