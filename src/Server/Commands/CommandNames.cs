using System.Reflection;

namespace Hollowmere.Server;

/// <summary>The names of all commands on the wire, with their records.</summary>
static class CommandNames
{
    static readonly Type[] Types = Engine.ClassNames.TypesOf(typeof(GameModelContext).Assembly);

    /// <summary>The records of the game's commands by name. Two classes of one name differ only in how soon the game sends them.</summary>
    public static IReadOnlyDictionary<string, Type> Inputs { get; } =
        (from type in Types
         where !type.IsAbstract && type.GetCustomAttribute<CommandAttribute>()?.CommandName is { Length: > 0 }
         let input = RecordOf(type, typeof(CommandBase<,>))
         where input is not null
         group (type, input) by type.GetCustomAttribute<CommandAttribute>()!.CommandName)
        .ToDictionary(same => same.Key, same => same.MinBy(command => command.type.Name.Contains("Immediate")).input);

    /// <summary>Commands that are sent alone and awaited. The models have no class for them.</summary>
    public static IReadOnlyDictionary<string, Type> Questions { get; } =
        (from type in Types
         let attribute = type.GetCustomAttribute<AsyncCommandAttribute>()
         where attribute is not null
         select (attribute.CommandName, type)).ToDictionary();

    /// <summary>The name under which the server sends a record.</summary>
    public static IReadOnlyDictionary<Type, string> Names { get; } =
        (from type in Types
         where !type.IsAbstract && type.GetCustomAttribute<BackendCommandAttribute>() is not null
         let attribute = type.GetCustomAttribute<BackendCommandAttribute>()
         let record = RecordOf(type, typeof(BackendCommandBase<,>)) ?? attribute.EnvelopeDataType
         where record is not null
         select (record, attribute.CommandName)).ToDictionary();

    static Type? RecordOf(Type type, Type commandBase) =>
        type.IsSubclassOfRawGeneric(commandBase, out var found) ? found.GetGenericArguments()[1] : null;
}
