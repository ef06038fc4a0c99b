namespace Hollowmere.Backend;

/// <summary>A batch of commands that is posted in one request.</summary>
public sealed class CommandCollection(int id, bool transactional)
{
    public int Id { get; set; } = id;
    public DateTime Time { get; set; }
    public List<CommandData> Commands { get; set; } = [];
    public bool Transactional { get; set; } = transactional;
    public bool AsapFlag { get; set; }
    public bool IncludeDebugData { get; set; }
    public DateTime SendTime { get; set; }

    public bool IsNotEmpty() => Commands is { Count: > 0 };

    public void SetTransactionalFlag()
    {
        if (IsNotEmpty()) throw new InvalidOperationException("Can't change non-empty collection's transactional mode!");
        Transactional = true;
    }

    public void SetAsapFlag() => AsapFlag = true;

    public void SetIncludeDebugData() => IncludeDebugData = true;
}
