using System.Collections.Concurrent;

namespace Hollowmere.Backend;

/// <summary>
/// What a <see cref="SubTypeConverter"/> reads for each category: the typed envelope around the content class that names the category.
/// </summary>
/// <param name="envelope">The base of all envelopes.</param>
/// <param name="typedEnvelope">The generic envelope over a content class.</param>
/// <param name="kind">What the content belongs to, for the log.</param>
/// <param name="logTag">The converter.</param>
public sealed class ContentEnvelopes(Type envelope, Type typedEnvelope, string kind, string logTag)
{
    /// <summary>Games and servers that share a process register side by side.</summary>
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
