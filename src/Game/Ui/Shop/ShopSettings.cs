namespace Hollowmere.Ui;

/// <summary>The icons and the colours of the shops: the regular one, the guild's, and those of events.</summary>
[Wire]
public sealed class ShopSettings : DataAsset
{
    public Sprite RegularIcon { get; private set; } = null!;
    public GradientData RegularBackground { get; private set; }
    public Sprite EventIcon { get; private set; } = null!;
    public GradientData EventBackground { get; private set; }
    public Sprite GuildIcon { get; private set; } = null!;
    public GradientData GuildBackground { get; private set; }

    /// <summary>The events whose shop has an icon or colours of its own.</summary>
    public List<EventShopSetting> EventShopOverrides { get; private set; } = [];

    /// <param name="contentCategory">The kind of shop.</param>
    /// <param name="contentId">The event to which it belongs; 0 for none.</param>
    public Sprite GetIcon(int contentCategory, int contentId) => contentCategory switch
    {
        ContentCategory.Guild => GuildIcon,
        ContentCategory.Event => GetEventOverrideIcon(contentId),
        _ => RegularIcon,
    };

    /// <param name="contentCategory">The kind of shop.</param>
    /// <param name="contentId">The event to which it belongs; 0 for none.</param>
    public GradientData GetBackground(int contentCategory, int contentId) => contentCategory switch
    {
        ContentCategory.Guild => GuildBackground,
        ContentCategory.Event => GetEventOverrideBackground(contentId),
        _ => RegularBackground,
    };

    public Sprite GetEventOverrideIcon(int id) => FindOverride(id)?.Icon ?? EventIcon;
    public GradientData GetEventOverrideBackground(int id) => FindOverride(id)?.Background ?? EventBackground;

    EventShopSetting? FindOverride(int id) => EventShopOverrides.Find(setting => setting.EventId == id);
}

/// <summary>The look of one event's shop.</summary>
[Wire]
public sealed class EventShopSetting
{
    public int EventId { get; private set; }

    /// <summary>The shop's icon; null for the common icon of all events' shops.</summary>
    public Sprite? Icon { get; private set; }
    public GradientData Background { get; private set; }
}
