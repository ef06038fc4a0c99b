namespace Hollowmere.Ui;

[PopupData(PopupIds.FeatureTeaser)]
public sealed record FeatureTeaserParameters(string? HeaderLocaKey, string? DescriptionLocaKey, string? SpriteId, int LevelFrom)
{
    public FeatureTeaserParameters(GameFeatureDefinition definition, int levelFrom)
        : this(definition.NameLocaKey, definition.DescriptionLocaKey, definition.SpriteId, levelFrom) { }

    /// <summary>The key of a text that is shown instead of the level.</summary>
    public string? LevelOverrideLocaKey { get; init; }
}

/// <summary>Announces a feature that the player will get later.</summary>
public sealed class FeatureTeaserPopup : MerrowPopup<FeatureTeaserParameters>
{
    [Wire] Text _headerText = null!, _descriptionText = null!, _unlockText = null!;
    [Wire] SceneObject _unlockHolder = null!;
    [Wire] Image _background = null!;

    protected override void Init()
    {
        bool isOverridden = !string.IsNullOrEmpty(Parameters.LevelOverrideLocaKey);
        (_headerText.Value, _descriptionText.Value) = (Parameters.HeaderLocaKey.Translate(), Parameters.DescriptionLocaKey.Translate());
        _unlockText.Value = (isOverridden ? Parameters.LevelOverrideLocaKey : "GUI078").Translate(Parameters.LevelFrom);
        _unlockHolder.Active = isOverridden || Context.GetModel<IPlayerModel>().Level < Parameters.LevelFrom;
        Context.Assets.LoadSprite(_background, Parameters.SpriteId);
    }
}
