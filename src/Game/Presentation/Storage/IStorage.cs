namespace Hollowmere.Presentation;

/// <summary>Small records that this machine remembers of the current player.</summary>
public interface IStorage
{
    /// <summary>Nothing as a value deletes the entry.</summary>
    void Save<T>(string name, T value);
    T Load<T>(string name, T defaultValue);
    void Delete(string name);
}
