using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Backend;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Beside a button that opens a page whose address the server knows.</summary>
public sealed class OpenURLButton : OrvelKestraBehavior<MainContext>
{
    /// <summary>What the server calls the address.</summary>
    [Wire] string _backendURLKey = "";

    protected override void WhenCreated() => Get<Button>()?.SetOnClickListener(Open);

    void Open()
    {
        string url = Context.Backend.GetUrl(_backendURLKey).Replace(":language:", Context.Backend.ClientInformation.Language);
        if (url == "") Log.Warning($"Url do not exists! key={_backendURLKey}");
        else if (!BackendFacade.OpenPage(url)) HandOver(url);
    }

    static void HandOver(string url)
    {
        Device.Clipboard = url;
        FloatingNotificationTextProvider.ShowText("settings.no_browser".Translate());
    }
}
