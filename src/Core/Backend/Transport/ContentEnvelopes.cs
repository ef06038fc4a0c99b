using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>
/// The envelope types that a <see cref="SubTypeConverter"/> creates, by category. Each content class names its categories by attributes.
/// </summary>
/// <param name="envelope">The base of all envelopes.</param>
/// <param name="typedEnvelope">The generic envelope, whose type argument is a content class.</param>
/// <param name="kind">What the content belongs to, for the log.</param>
/// <param name="logTag">The name of the converter.</param>
public sealed class ContentEnvelopes(Type envelope, Type typedEnvelope, string kind, string logTag)
{
    /// <summary>Concurrent, because games and servers in the same process may register their classes at the same time.</summary>
    readonly ConcurrentDictionary<string, Type> _byCategory = [];

    public IReadOnlyDictionary<string, Type> ByCategory => _byCategory;

    public void Add(string category, Type envelopeType)
    {
        if (envelopeType.IsAssignableTo(envelope)) _byCategory[category] = envelopeType;
        else Log.Warning($"Trying to add wrong type! {envelopeType.FullName}", logTag);
    }

    /// <summary>Finds the content classes of an assembly by the attributes that name their categories.</summary>
    public void Register<TContent, TAttribute>(Assembly assembly, Func<TAttribute, string> categoryOf) where TAttribute : Attribute
    {
        foreach (var type in assembly.GetClassesAssignableTo<TContent>())
        {
            var attributes = type.GetCustomAttributes<TAttribute>(inherit: false).ToArray();
            if (attributes.Length == 0) Log.Error($"{kind} content envelope '{type.Name}' is missing {typeof(TAttribute).Name}!", logTag);
            foreach (var attribute in attributes) Add(categoryOf(attribute), typedEnvelope.MakeGenericType(type));
        }
    }
}
