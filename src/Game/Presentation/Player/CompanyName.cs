namespace Hollowmere.Presentation;

/// <summary>Gives a company the default name in the player's language, until the player has chosen one.</summary>
public sealed class CompanyName : ManagerBase
{
    /// <summary>The name that the server gives to a new company.</summary>
    const string ServerDefault = "New Company";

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
        string name = "profile.new_company".Translate(), last = Context.Storage.Load(StorageKeys.TranslatedName, ServerDefault);
        string? current = Context.GetModel<IPlayerModel>().PlayerName;
        if (current != name && (current == last || current == ServerDefault)) Rename(name).Forget();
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
