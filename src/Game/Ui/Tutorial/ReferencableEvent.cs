namespace Hollowmere.Ui;

/// <summary>
/// An event that a lesson names by its type. It is checked when the file is read; otherwise a misspelt name would only show when the lesson
/// is given.
/// </summary>
public readonly record struct ReferencableEvent(Type EventType)
{
    static readonly Dictionary<string, Type> ByName = ClassNames.TypesOf(typeof(ReferencableEvent).Assembly)
        .Concat(ClassNames.TypesOf(typeof(IEvent).Assembly))
        .Where(typeof(IEvent).IsAssignableFrom).DistinctBy(static type => type.Name).ToDictionary(static type => type.Name);

    public static implicit operator Type(ReferencableEvent reference) => reference.EventType;

    public static ReferencableEvent Parse(string name) => ByName.TryGetValue(name, out var type) ? new(type)
        : throw new FormatException($"no event is called '{name}'.{Suggestion.For(name, ByName.Keys)}");
}
