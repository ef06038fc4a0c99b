namespace Hollowmere.Ui;

/// <summary>Shows the rank of the player's company, and the statistics on which it is based.</summary>
public sealed class ProfileRankTab : ProfileTab
{
    const string CompetitionPlacementStat = "competition_placement";

    [Wire] CompanyRankProgress _rankProgress = null!;
    [Wire] UiRect _showcaseParent = null!, _rowsParent = null!;
    [Wire] ArticleItemBehaviour _showcasePrefab = null!;
    [Wire] TextValueRowView _rowPrefab = null!;
    [Wire] int _entriesToShowcase = 3;

    public override bool HasContent() => IsLocalPlayer;

    protected override void OnShow()
    {
        _rankProgress.Init(Player.Company);
        var placements = Placements();
        Context.Pool.ReturnChildren(_showcasePrefab, _showcaseParent);
        foreach (var (row, won) in placements.Take(_entriesToShowcase))
        {
            var badge = Context.Pool.Retrieve(_showcasePrefab, _showcaseParent)!;
            badge.SetValues(row.Sprite, $"{won.Count}x");
            badge.ItemImage!.Effect = won.Count > 0 ? UiLook.Plain : UiLook.Gray;
        }
        Context.Pool.ReturnChildren(_rowPrefab, _rowsParent);
        var entries = PlacementEntries(placements).Concat(CompanyEntries()).OrderByDescending(static entry => entry.SortingValue);
        foreach (var entry in entries) Context.Pool.Retrieve(_rowPrefab, _rowsParent)!.Init(entry);
    }

    List<(CompetitionPlacementDefinition Row, CompetitionPlacementEntry Won)> Placements()
    {
        var won = new List<CompetitionPlacementEntry>();
        Context.GetModel<IPlacementsModel>().GetForCompetition(won);
        return [.. from row in Context.Definitions.Get<CompetitionPlacementDefinition>() ?? []
                   orderby row.Id
                   select (row, won.Find(entry => entry.DefinitionId == row.Id) ?? new())];
    }

    /// <summary>
    /// Returns the sum of the placements in competitions, followed by each of them. All have the sum as their sorting value, so that they
    /// stay together.
    /// </summary>
    static IEnumerable<VisualStatEntry> PlacementEntries(
        List<(CompetitionPlacementDefinition Row, CompetitionPlacementEntry Won)> placements)
    {
        int sum = placements.Sum(static one => one.Won.Progress);
        if (placements.Count > 0) yield return new(sum, 0, "GUI791".Translate(), "", sum, null);
        foreach (var (row, won) in placements)
            yield return new(sum, 1, row.NameLocaKey.Translate(), Unit(row.UnitLocaKey, row.UnitScore), won.Progress, row.Sprite);
    }

    IEnumerable<VisualStatEntry> CompanyEntries() =>
        from row in Context.Definitions.Get<CompanyStatDefinition>()
        where row.StatType != CompetitionPlacementStat
        let action = Context.Definitions.Get<ActionDefinition>(row.StatType)
        let value = Player.Company.Stats.GetValueOrDefault(row.StatType)
        let key = string.IsNullOrEmpty(row.OverrideLocaKey) ? action.DescriptionLocaKey : row.OverrideLocaKey
        select new VisualStatEntry(value, 0, key.Translate(), Unit(row.UnitLocaKey, row.UnitScore), value, action.PreviewSpriteId);

    static string Unit(string? key, int score) => string.IsNullOrEmpty(key) ? "" : key.Translate(score);
}

/// <summary>A line of the company's records. The greater its sorting value, the higher it stands.</summary>
public readonly record struct VisualStatEntry(
    int SortingValue, int IndentLevel, string Text, string SecondaryText, int Value, string? SpriteId);

public sealed class TextValueRowView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!, _secondaryText = null!, _value = null!;
    [Wire] Image _icon = null!;
    [Wire] SceneObject _indentation = null!;

    public void Init(VisualStatEntry entry)
    {
        (_text.Value, _secondaryText.Value) = (entry.Text, entry.SecondaryText);
        _secondaryText.Object.Active = entry.SecondaryText != "";
        _value.Value = $"{entry.Value:N0}";
        _indentation.Active = entry.IndentLevel > 0;
        _icon.Object.Active = entry.SpriteId != null;
        Context.Assets.LoadSprite(_icon, entry.SpriteId);
    }
}
