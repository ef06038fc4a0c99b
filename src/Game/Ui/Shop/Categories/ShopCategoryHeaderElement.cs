namespace Hollowmere.Ui;

/// <summary>The heading of a group of offers, the time that they have left, and help.</summary>
public sealed class ShopCategoryHeaderElement : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _headerText = null!;
    [Wire] UiRect _countdownPanel = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _helpButton = null!;
    [Wire] Awning _awning = null!;
    [Wire] VerticalGradient _backgroundGradient = null!;

    /// <summary>Shows the heading, in the colours of the tab. If the group has no name of its own, that of its tab is used.</summary>
    public void Init(ShopCategoryDefinition category, DateTime? expiresAt = null, string? nameLocaKey = null)
    {
        string title =
            (nameLocaKey is { Length: > 0 } ? nameLocaKey : Context.Definitions.Get<TabDefinition>(category.TabId).NameLocaKey).Translate();
        _headerText.Value = title;
        AppendDebugId(category.TabId);
        _headerText.OutlineOn(category.HeaderColor);
        _awning.Color = category.HeaderColor;
        _backgroundGradient.SetColors(category.BackgroundGradientColor, category.BackgroundColor);
        _countdownPanel.SetActive(_countdown.ShowExpiry(expiresAt));
        SetHelp(category.HelpLocaKey is not { Length: > 0 } help ? null
            : () => Context.Popups.Open(new GenericInfoParameters($"{"GUI379".Translate()} - {title}", help.Translate(), translate: false)
            {
                Picture = "place/market-green",
            }));
    }

    /// <summary>Appends an id to the heading, in development.</summary>
    public void AppendDebugId<TId>(TId id) => _headerText.Value = Context.AppendDebugId(_headerText.Value, id);

    public void SetHelp(Action? onHelpClicked)
    {
        _helpButton.SetActive(onHelpClicked != null);
        if (onHelpClicked != null) _helpButton.SetOnClickListener(onHelpClicked);
    }
}
