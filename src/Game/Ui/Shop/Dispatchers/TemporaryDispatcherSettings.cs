namespace Hollowmere.Ui;

/// <summary>The colours of dispatchers' cards, and the icons that tell for whom the dispatchers work.</summary>
[Wire]
public sealed class TemporaryDispatcherSettings : DataAsset
{
    Sprite _regularCategory = null!, _guildCategory = null!;

    /// <summary>The colour behind a dispatcher who can be hired.</summary>
    public Color TemporaryColor { get; private set; }

    /// <summary>The colour behind a dispatcher who requires another one that isn't hired yet.</summary>
    public Color LockedTemporaryColor { get; private set; }

    /// <summary>The colour behind a dispatcher who comes with a pack or an event.</summary>
    public Color EventColor { get; private set; }

    /// <summary>The text colour for the name of the required dispatcher.</summary>
    public Color UnlockColor { get; private set; }

    public Sprite GetCategorySprite(int category) => category == ContentCategory.Regular ? _regularCategory : _guildCategory;
}
