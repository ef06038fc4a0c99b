namespace Hollowmere.Ui;

/// <summary>The colours of dispatchers' cards, and the signs that tell for whom they work.</summary>
[Wire]
public sealed class TemporaryDispatcherSettings : DataAsset
{
    Sprite _regularCategory = null!, _guildCategory = null!;

    /// <summary>Behind a dispatcher who can be hired.</summary>
    public Color TemporaryColor { get; private set; }

    /// <summary>Behind one who only comes with a colleague.</summary>
    public Color LockedTemporaryColor { get; private set; }

    /// <summary>Behind one who comes with an event.</summary>
    public Color EventColor { get; private set; }

    /// <summary>Of the colleague's name.</summary>
    public Color UnlockColor { get; private set; }

    /// <summary>Of the word that somebody is hired.</summary>
    public Color HiredColor { get; private set; }

    public Sprite GetCategorySprite(int category) => category == ContentCategory.Regular ? _regularCategory : _guildCategory;
}
