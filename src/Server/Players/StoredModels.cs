using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>A player's models as they are saved: one record for each data name. What the save lacks begins as for a new player.</summary>
sealed class StoredModels
{
    readonly GameServer _server;
    readonly int _player;
    readonly Dictionary<string, string> _records;
    readonly HashSet<string> _written = [];

    public StoredModels(GameServer server, int player)
    {
        (_server, _player) = (server, player);
        _records = server.Content.Get<StartRow>().ToDictionary(row => row.Name, row => row.Json);
        if (server.Options.NewPlayer is { } file)
            foreach (var model in JObject.Parse(File.ReadAllText(file)).Properties())
                _records[model.Name] = model.Value.ToString(Formatting.None);
        if (server.Options.SkipTutorial)
        {
            _records["tutorial"] = AllLessons(server);
            _records.TryAdd("unlocked_contents", EndOfTutorial(server));
        }
        _records["player"] = Named(_records["player"], player);
        foreach (var row in server.Save.Query<ModelRow>("SELECT name, json FROM model WHERE player = ?", player))
        {
            _records[row.Name] = row.Json;
            _written.Add(row.Name);
        }
    }

    static string AllLessons(GameServer server) => JsonConvert.SerializeObject(
        new TutorialSessionData { Groups = [.. server.Definitions.Get<TutorialStepDefinition>()!.Select(static row => row.Step)] });

    static string EndOfTutorial(GameServer server) => WireJson.Write(new UnlockedContentsSessionData
    {
        UnlockedContents =
        [
            new()
            {
                DefinitionId = server.Definitions.GetSetting("station", GameSettingKey.TutorialEndUnlock), UnlockedAt = DateTime.UnixEpoch,
                ClaimedAt = DateTime.UnixEpoch,
            },
        ],
    });

    public string Envelopes() => $"[{string.Join(',', _records.Select(Envelope))}]";

    public InitialData Read()
    {
        var data = new InitialData(typeof(GameModelContext).Assembly);
        data.ParseData(new() { Data = [.. _records.Select(record => WireJson.Read<InitialDataEnvelope>(Envelope(record))!)] });
        return data;
    }

    public void Write(IEnumerable<ModelBase> models)
    {
        foreach (var model in models)
        {
            string name = model.GetType().GetCustomAttribute<ModelAttribute>()!.DataName;
            string json = WireJson.Write(model.Export());
            if (!_written.Add(name) && _records[name] == json) continue;
            _records[name] = json;
            _server.Save.Execute("INSERT OR REPLACE INTO model (player, name, json) VALUES (?, ?, ?)", _player, name, json);
        }
    }

    static string Named(string newPlayer, int id)
    {
        var record = JObject.Parse(newPlayer);
        record["PlayerId"] = id.ToString(CultureInfo.InvariantCulture);
        return record.ToString(Formatting.None);
    }

    static string Envelope(KeyValuePair<string, string> record) => $$"""{"Type":"{{record.Key}}","Data":{{record.Value}}}""";

    sealed class ModelRow
    {
        [Column("name")] public string Name { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }

    [Table("server_start")]
    sealed class StartRow
    {
        [Column("data_name")] public string Name { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
