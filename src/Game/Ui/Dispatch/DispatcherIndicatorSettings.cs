namespace Hollowmere.Ui;

/// <summary>The portraits of the dispatchers: the guild has its own.</summary>
public sealed class DispatcherIndicatorSettings : DataAsset
{
    [Wire] Sprite _regularIcon = null!, _guildIcon = null!;

    public Sprite GetSprite(int contentCategory) => contentCategory == ContentCategory.Guild ? _guildIcon : _regularIcon;
}
