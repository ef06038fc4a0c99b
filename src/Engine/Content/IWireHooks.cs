namespace Engine;

/// <summary>A record that works with its values in another form than content sets them.</summary>
public interface IWireHooks
{
    /// <summary>Called before the record's members are read to copy it.</summary>
    void OnBeforeSerialize();

    /// <summary>Called after the record's members were set by content or a copy.</summary>
    void OnAfterDeserialize();
}

/// <summary>A record that takes attributes of any name.</summary>
public interface IOpenAttributes
{
    /// <summary>Sets the attribute. Returns what is wrong with it, or null.</summary>
    string? Take(string name, string text);
}
