namespace Hollowmere.Ui;

/// <summary>A team's flag and its captain, where there is room before their valley.</summary>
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
