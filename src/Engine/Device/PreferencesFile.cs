using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>The preferences in one file, written a second after a change, on a worker thread: a disk can take its time.</summary>
sealed class PreferencesFile : IDisposable
{
    const float WriteDelay = 1;

    static readonly JsonSerializerOptions Readable = new()
    {
        WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    readonly FileWithSpare _file = new("preferences.json");
    readonly LoopState _loop = Host.Current.Loop;
    readonly JsonObject _values;
    Task _writing = Task.CompletedTask;
    double _due = double.MaxValue;
    volatile bool _lost;

    public PreferencesFile()
    {
        _values = _file.Read(Parse) ?? [];
        _loop.Input += WriteInTime;
    }

    public JsonValue? Find(string key) => _values[key] as JsonValue;

    public void Set<T>(string key, T value)
    {
        if (Find(key) is { } old && old.TryGetValue(out T? known) && EqualityComparer<T>.Default.Equals(known, value)) return;
        _values[key] = JsonValue.Create(value);
        Changed();
    }

    public void Delete(string key)
    {
        if (_values.Remove(key)) Changed();
    }

    public void Clear()
    {
        _values.Clear();
        Changed();
    }

    public void Save()
    {
        _writing.Wait();
        if (_due == double.MaxValue && !_lost) return;
        Write();
        _writing.Wait();
    }

    public void Dispose()
    {
        _loop.Input -= WriteInTime;
        Save();
    }

    void Changed() => _due = Math.Min(_due, Clock.Real + WriteDelay);

    void WriteInTime()
    {
        if (Clock.Real >= _due && _writing.IsCompleted) Write();
    }

    void Write()
    {
        (_due, _lost) = (double.MaxValue, false);
        byte[] text = Encoding.UTF8.GetBytes(_values.ToJsonString(Readable));
        // If this fails, the preferences are written again after the next change, or at the end of the game.
        _writing = Task.Run(() => _lost = !_file.TryWrite(text));
    }

    static JsonObject? Parse(byte[] file)
    {
        try
        {
            string json = Encoding.UTF8.GetString(file).TrimStart('\uFEFF');
            return JsonNode.Parse(json, documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
