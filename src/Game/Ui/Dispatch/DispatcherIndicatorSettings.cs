namespace Hollowmere.Ui;

/// <summary>The portraits of the dispatchers. The guild has its own, and so have those who are only hired for a while.</summary>
public sealed class DispatcherIndicatorSettings : DataAsset
{
    [Wire] Sprite _regularIcon = null!, _regularTemporaryIcon = null!, _guildIcon = null!, _guildTemporaryIcon = null!;

    public Sprite GetSprite(int contentCategory) => contentCategory == ContentCategory.Guild ? _guildIcon : _regularIcon;

    public Sprite GetTemporarySprite(int contentCategory) =>
        contentCategory == ContentCategory.Guild ? _guildTemporaryIcon : _regularTemporaryIcon;
}
