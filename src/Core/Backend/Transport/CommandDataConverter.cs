using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>Reads a server command as the envelope registered for its name.</summary>
public sealed class CommandDataConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ConcurrentDictionary<string, Type> Envelopes = [];      // concurrent, since responses are parsed on other threads

    public static void Add(string? commandName, Type envelopeType)
    {
        if (commandName is null) AddUnderOwnName(envelopeType);
        else if (envelopeType.IsAssignableTo(typeof(CommandDataEnvelope))) Envelopes[commandName] = envelopeType;
        else Log.Warning($"Trying to add wrong type! {envelopeType.FullName}", "Backend");
    }

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;

    static void AddUnderOwnName(Type envelopeType)
    {
        try
        {
            string name = ((CommandDataEnvelope)Activator.CreateInstance(envelopeType)!).Command!;
            if (!Envelopes.TryAdd(name, envelopeType)) throw new ArgumentException($"'{name}' is taken.");
        }
        catch (Exception error) when (error is InvalidCastException or ArgumentException or MissingMethodException)
        {
            Log.Warning($"Trying to add wrong type! {envelopeType.FullName} exception: {error}", "Backend");
        }
    }
}
