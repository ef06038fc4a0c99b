using System.Diagnostics;

namespace Hollowmere.Presentation;

/// <summary>What other cores do for the start while the window opens. The game needs none of it, it only finds its way cleared.</summary>
public static class StartRehearsal
{
    /// <param name="traces">Each line of the log will carry its stack trace, and the first one takes long.</param>
    public static void Begin(string content, bool traces)
    {
        if (traces) Rehearsal.Aside(static () => new StackTrace().ToString());
        Rehearsal.Read(content, "StartScene", "StationTown", "UIScene", "WorldScene", "GameScene", "TutorialScene");
        Rehearsal.Aside(StudyRecords);
    }

    static void StudyRecords()
    {
        var parser = new JsonParserPolymorph(BackendFacade.JsonSerializerSettings);
        parser.SerializeObject(new ClientInformation("", "", ""));
        HttpHandlers.Create().Dispose();
        JsonContracts.Study(typeof(EndpointsResponseData), typeof(LoginRequestData), typeof(LoginResponse), typeof(DefinitionsResponse));
        parser.DeserializeObject<FourWayGradientData>(parser.SerializeObject(FourWayGradientData.Default));   // the first card of a train does
        JsonUtils.TrySerialize(default(ScreenReturnMetadata), out _);    // goes with the first window
        _ = new InitialData(typeof(GameModelContext).Assembly);
        InitialDataConverter.Study();
    }
}
