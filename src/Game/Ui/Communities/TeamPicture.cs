namespace Hollowmere.Ui;

/// <summary>Shows a team's flag and captain and, if the template has room for it, their valley behind them.</summary>
public sealed class TeamPicture : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image? _valley;
    [Wire] Image _flag = null!, _captain = null!;

    public void Init(CommunityTeamDefinition team)
    {
        Context.Assets.LoadSprite(_valley, team.PlaceSpriteId);
        Context.Assets.LoadSprite(_flag, team.BannerSpriteId);
        Context.Assets.LoadSprite(_captain, team.Contractor.SpriteId);
    }
}
