namespace Hollowmere.Ui;

/// <summary>A guild's shield, with the badge of its league where the template has room for one.</summary>
public sealed class GuildEmblemView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _background = null!, _style = null!, _guildImage = null!;
    [Wire] Image? _leagueImage;

    public void Init(GuildData guild) => Init(guild.Emblem, guild.League.LeagueId);

    public void Init(GuildEmblem emblem, int league = 0)
    {
        (_background.Color, _style.Color) = (ColorOf(emblem.BaseColorId) ?? Color.Black, ColorOf(emblem.StyleColorId) ?? new Color(1, 0, 1));
        Context.Assets.LoadSprite(_style, SpriteOf(emblem.StyleId));
        Context.Assets.LoadSprite(_guildImage, SpriteOf(emblem.ImageId));
        string? badge = Context.Definitions.Find<LeagueDefinition>(league)?.SpriteId;
        _leagueImage.SetActiveSafe(badge != null);
        if (badge != null) Context.Assets.LoadSprite(_leagueImage, badge);
    }

    Color? ColorOf(int id) => Context.Definitions.Find<GuildEmblemColorDefinition>(id)?.Color;
    string? SpriteOf(int id) => Context.Definitions.Find<GuildEmblemSpriteDefinition>(id)?.SpriteId;
}
