namespace Engine;

/// <summary>A record that keeps what content sets in another form than it works with.</summary>
public interface IWireHooks
{
    /// <summary>Before its members are read to copy it.</summary>
    void OnBeforeSerialize();

    /// <summary>After its members were set by content or a copy.</summary>
    void OnAfterDeserialize();
}

/// <summary>A record that takes attributes of any name.</summary>
public interface IOpenAttributes
{
    /// <summary>What is wrong with it, or null.</summary>
    string? Take(string name, string text);
}
