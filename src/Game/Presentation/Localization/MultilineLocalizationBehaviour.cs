namespace Corvane.Common.Localization;

/// <summary>Shows several texts as the lines of one, in the player's language.</summary>
public sealed class MultilineLocalizationBehaviour : Behaviour
{
    [Wire] List<string> _translationIds = [];

    protected override void WhenEnabled()
    {
        LocalizationProvider.RegisterLanguageChangedEvent(Translate);
        Translate();
    }

    protected override void WhenDisabled() => LocalizationProvider.UnregisterLanguageChangedEvent(Translate);

    void Translate() => Get<Text>()!.Value = string.Join("<br>", _translationIds.Select(static id => id.Translate()));
}
