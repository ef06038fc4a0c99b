namespace Hollowmere.Presentation;

/// <summary>Stores small records of the current player on this machine.</summary>
public interface IStorage
{
    /// <summary>Stores a value; null deletes the entry.</summary>
    void Save<T>(string name, T value);
    T Load<T>(string name, T defaultValue);
    void Delete(string name);
}
