using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

[Flags]
enum Callback
{
    None = 0, Created = 1, Enabled = 2, Started = 4, Step = 8, Frame = 16, FrameLate = 32, Disabled = 64, Destroyed = 128, Focus = 256,
}

/// <summary>Knows which callbacks a class overrides, so that the others cost nothing.</summary>
static class Callbacks
{
    static readonly ConcurrentDictionary<Type, Callback> Known = new();
    static readonly (string Name, Callback Flag)[] Names =
    [
        (nameof(Behaviour.WhenCreated), Callback.Created), (nameof(Behaviour.WhenEnabled), Callback.Enabled),
        (nameof(Behaviour.WhenStarted), Callback.Started), (nameof(Behaviour.EveryStep), Callback.Step),
        (nameof(Behaviour.EveryFrame), Callback.Frame), (nameof(Behaviour.EveryFrameLate), Callback.FrameLate),
        (nameof(Behaviour.WhenDisabled), Callback.Disabled), (nameof(Behaviour.WhenDestroyed), Callback.Destroyed),
        (nameof(Behaviour.WhenFocus), Callback.Focus),
    ];

    public static Callback Of(Type type) => Known.GetOrAdd(type, Find);

    static Callback Find(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        if (type == typeof(Behaviour)) return Callback.None;
        var found = Of(type.BaseType!);
        foreach (var method in type.GetMethods(own).Where(static method => method.IsVirtual))
            found |= Names.FirstOrDefault(one => one.Name == method.Name).Flag;
        return found;
    }

    public static void Call(Behaviour b, Callback callback)
    {
        switch (callback)
        {
            case Callback.Created: b.WhenCreated(); break;
            case Callback.Enabled: b.WhenEnabled(); break;
            case Callback.Started: b.WhenStarted(); break;
            case Callback.Step: b.EveryStep(); break;
            case Callback.Frame: b.EveryFrame(); break;
            case Callback.FrameLate: b.EveryFrameLate(); break;
            case Callback.Disabled: b.WhenDisabled(); break;
            case Callback.Destroyed: b.WhenDestroyed(); break;
            case Callback.Focus: b.WhenFocus(Host.Current.Loop.Focused); break;
        }
    }
}
