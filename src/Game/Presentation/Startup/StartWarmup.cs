using System.Diagnostics;

namespace Hollowmere.Presentation;

/// <summary>Warms up code and files on other cores while the window opens. The game does not depend on it, but starts faster.</summary>
public static class StartWarmup
{
    /// <param name="traces">Whether the log contains stack traces, the first of which takes long.</param>
    public static void Begin(string content, bool traces)
    {
        if (traces) Warmup.RunInBackground(static () => new StackTrace().ToString());
        Warmup.Read(content, "StartScene", "StationTown", "UIScene", "WorldScene", "GameScene", "TutorialScene");
        Warmup.RunInBackground(PreloadContracts);
    }

    static void PreloadContracts()
    {
        var parser = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);
        parser.SerializeObject(new ClientInformation("", "", ""));
        HttpHandlers.Create().Dispose();
        JsonContracts.Preload(typeof(EndpointsResponseData), typeof(LoginRequestData), typeof(LoginResponse), typeof(DefinitionsResponse));
        // The first card of a train needs this type.
        parser.DeserializeObject<FourWayGradientData>(parser.SerializeObject(FourWayGradientData.Default));
        JsonUtils.TrySerialize(default(ScreenReturnMetadata), out _);    // the first popup needs this type
        _ = new InitialData(typeof(GameModelContext).Assembly);
        InitialDataConverter.Preload();
    }
}
