namespace Hollowmere.Ui;

[PopupData(PopupIds.GuildInfo)]
public sealed record GuildInfoParameters(GuildData Data);

/// <summary>
/// Shows any guild, for example one on a leaderboard or in an invitation. The popup closes when the player has joined or left it.
/// </summary>
public sealed class GuildInfoPopup : MerrowPopup<GuildInfoParameters>
{
    [Wire] GuildCard _guildCard = null!;
    [Wire] GuildFacts _welcome = null!;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        _welcome.Init(Parameters.Data);
        _guildCard.Init(Parameters.Data.Id, isReadOnly: true);
        RegisterEvent<GuildEvents.IGuildMembershipEvent>(_ => CloseAlone());
    }
}
