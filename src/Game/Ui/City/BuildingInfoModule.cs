namespace Hollowmere.Ui;

/// <summary>Shows a building's picture, name, level and population.</summary>
public sealed class BuildingInfoModule : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _picture = null!;
    [Wire] Text _nameText = null!, _currentLevelText = null!, _maxLevelText = null!, _populationText = null!,
        _populationIncrementText = null!;
    [Wire] UiRect _populationIncrement = null!;

    public void Init(CityLoopBuildingDefinition definition, int level, bool showUpgradeOptions)
    {
        Context.Assets.LoadSprite(_picture, definition.GetSpriteId(level));
        _nameText.Value = Context.AppendDebugId(definition.NameLocaKey.Translate(), definition.Id);
        _currentLevelText.Value = "GUI011".Translate(level);
        _maxLevelText.Value = $"/ {definition.MaxLevel}";

        int people = Context.Definitions.Get<CityLoopPopulationIncomeDefinition>(level).Population;
        var next = showUpgradeOptions ? Context.Definitions.Find<CityLoopPopulationIncomeDefinition>(level + 1) : null;
        _populationText.Value = $"{people}";
        _populationIncrement.SetActive(next != null);
        _populationIncrementText.Value = $"+ {next?.Population - people}";
    }
}
