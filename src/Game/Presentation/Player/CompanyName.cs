namespace Hollowmere.Presentation;

/// <summary>Until its owner names it, a company bears the name of a new one in his language.</summary>
public sealed class CompanyName : ManagerBase
{
    /// <summary>As the server founds it.</summary>
    const string Founded = "New Company";

    public override void PostInit()
    {
        LocalizationProvider.RegisterLanguageChangedEvent(Translate);
        ScheduleOnNextTick(Translate);
    }

    public override void Dispose()
    {
        base.Dispose();
        LocalizationProvider.UnregisterLanguageChangedEvent(Translate);
    }

    void Translate()
    {
        string name = "profile.new_company".Translate(), last = Context.Storage.Load(StorageKeys.TranslatedName, Founded);
        string? current = Context.GetModel<IPlayerModel>().PlayerName;
        if (current != name && (current == last || current == Founded)) Rename(name).Forget();
    }

    async Task Rename(string name)
    {
        var backend = Context.CommonApplication!.Backend;
        var response = await backend.SendApiCommandAsync<CommandResponseData>(new PlayerChangeNameInput(name));
        if (!response.Success) return;
        Context.Storage.Save(StorageKeys.TranslatedName, name);
        backend.HandleResponseData(response);
    }
}
