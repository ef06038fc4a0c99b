using Corvane.Common.Localization;

namespace Hollowmere.Ui;

public static class TranslatedContent
{
    public static void SetTranslated(this StylizedText text, string locaKey) => text.Set(locaKey.Translate());

    public static void SetContentLocalized(this ButtonBehaviour button, string locaKey) => button.SetContent(locaKey.Translate());
}
