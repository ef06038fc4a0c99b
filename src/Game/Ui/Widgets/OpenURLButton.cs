namespace Hollowmere.Ui;

/// <summary>Lets the button on its object open a web page whose address the server knows.</summary>
public sealed class OpenURLButton : OrvelKestraBehavior<MainContext>
{
    /// <summary>The server's key for the address.</summary>
    [Wire] string _backendURLKey = "";

    public static void Open(BackendFacade backend, string key)
    {
        string url = backend.GetUrl(key);
        if (url == "") Log.Warning($"Url do not exists! key={key}");
        else backend.ShowPage(url);
    }

    protected override void WhenCreated() => Get<Button>()?.SetOnClickListener(() => Open(Context.Backend, _backendURLKey));
}
