namespace Hollowmere.CoreTests.Backend;

public sealed class RecordTests
{
    static readonly Assembly Core = typeof(ReflectionContractResolver).Assembly;

    /// <summary>
    /// The release is compiled ahead of time. There, a list that is missing in <see cref="ReflectionContractResolver.Lists"/> only fails
    /// when a player meets the one record that holds it.
    /// </summary>
    [Fact]
    public void Machine_code_knows_every_list_of_values_that_a_record_holds()
    {
        var known = ReflectionContractResolver.Lists.Select(list => list.GetType().GenericTypeArguments[0]);
        var held = ClassNames.TypesOf(Core).SelectMany(type => type.GetProperties()).Where(property => property.CanWrite)
            .Select(property => EntryOf(property.PropertyType)).OfType<Type>().Where(entry => entry.IsValueType && entry.Assembly == Core);
        Assert.Empty(held.Except(known));
    }

    static Type? EntryOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0]
        : null;
}
