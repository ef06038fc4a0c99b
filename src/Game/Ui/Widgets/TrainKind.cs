namespace Hollowmere.Ui;

/// <summary>Shows how rare a train is and from which era, in the colours of its rarity.</summary>
public sealed class TrainKind : OrvelKestraBehavior<PresentationContext>
{
    [Wire] FourwayGradient _gradient = null!;
    [Wire] Text _kindText = null!;
    [Wire] Image _eraImage = null!;

    /// <summary>The badge of an event's or a guild's train.</summary>
    [Wire] Image _badgeImage = null!;

    /// <param name="train">The kind of train.</param>
    /// <param name="description">Replaces the usual text about the kind.</param>
    public void Init(TrainDefinition train, string? description = null)
    {
        _gradient.SetColors(train.Rarity.BackgroundGradient);
        _kindText.Value = description ?? train.GetKindText();
        Context.Assets.LoadSprite(_eraImage, train.Era.SpriteId);
        Context.Assets.LoadSprite(_badgeImage, train.ContentCategorySpriteId(Context));
    }
}
