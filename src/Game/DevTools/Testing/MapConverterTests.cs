/*
 * Feeds MapConverter.ConvertTo hand-made dictionaries keyed by member name, and compares the
 * resulting objects with the source objects that supplied the values. Run goes through the cases
 * in order. A differing member is only logged and the run goes on, but an exception is printed and
 * thrown on, so the later cases are skipped and the caller of Run receives it.
 */
namespace Hollowmere.DevTools;

/// <summary>Checks that records from cloud documents have the values that were written there. The log has a line for each member.</summary>
public static class MapConverterTests
{
    enum MapTestEnum { None, First, Second, Third }

    public static void Run()
    {
        Test(Test1);
        Test(Test2);
        Test(Test3);
    }

    static void Test(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Console.WriteLine(exception);
            // A bare throw keeps the stack trace of the place that failed, which "throw exception"
            // would replace.
            throw;
        }
    }

    static void Test1()
    {
        var source = new MappedClass1
        {
            IntField = int.MaxValue, StringField = "a string", IntProperty = int.MinValue, IntListField = [.. Enumerable.Range(0, 10)],
            StringListProperty = ["a", "b", "c", "d"],
        };
        // Lists go in as List<object> with boxed numbers, so the converter has to produce a
        // List<int> and a List<string> from them. Vector2Property has no setter, so the source
        // supplies its default value.
        var result = MapConverter.ConvertTo<MappedClass1>(new Dictionary<string, object?>
        {
            [nameof(source.IntField)] = source.IntField,
            [nameof(source.StringField)] = source.StringField,
            [nameof(source.IntProperty)] = source.IntProperty,
            [nameof(source.Vector2Property)] = source.Vector2Property,
            [nameof(source.IntListField)] = source.IntListField.Cast<object>().ToList(),
            [nameof(source.StringListProperty)] = source.StringListProperty.Cast<object>().ToList(),
        })!;
        // If the conversion returned null, the ! above would not stop it: this line would throw,
        // and Test would print that and pass it on.
        Print(nameof(source.IntField), result.IntField == source.IntField);
        Print(nameof(source.StringField), result.StringField == source.StringField);
        Print(nameof(source.IntProperty), result.IntProperty == source.IntProperty);
        Print(nameof(source.Vector2Property), result.Vector2Property == source.Vector2Property);
        Print(nameof(source.IntListField), HasEqualValues(result.IntListField, source.IntListField));
        Print(nameof(source.StringListProperty), HasEqualValues(result.StringListProperty, source.StringListProperty));

        static void Print(string name, bool isIdentical) => PrintResult(nameof(Test1), name, isIdentical);
    }

    static void Test2()
    {
        var source = new MappedClass2 { IntField1 = int.MaxValue, NullableIntField1 = int.MaxValue };
        // IntField2 and NullableIntField2 are left unset, so the map carries 0 and null for them.
        // Boxing an int? gives a plain boxed int or null, so NullableIntField1 arrives as the same
        // kind of object as IntField1.
        var result = MapConverter.ConvertTo<MappedClass2>(new Dictionary<string, object?>
        {
            [nameof(source.IntField1)] = source.IntField1,
            [nameof(source.IntField2)] = source.IntField2,
            [nameof(source.NullableIntField1)] = source.NullableIntField1,
            [nameof(source.NullableIntField2)] = source.NullableIntField2,
        })!;
        Print(nameof(source.IntField1), result.IntField1 == source.IntField1);
        Print(nameof(source.IntField2), result.IntField2 == source.IntField2);
        Print(nameof(source.NullableIntField1), result.NullableIntField1 == source.NullableIntField1);
        Print(nameof(source.NullableIntField2), result.NullableIntField2 == source.NullableIntField2);

        static void Print(string name, bool isIdentical) => PrintResult(nameof(Test2), name, isIdentical);
    }

    static void Test3()
    {
        var source = new MappedClass3 { EnumField1 = MapTestEnum.Third, NullableEnumField1 = MapTestEnum.Third };
        // Enum values go in as boxed MapTestEnum, not as names or numbers. EnumField2 can't hold
        // null, yet its key is present with null: the check expects the default, None, while
        // NullableEnumField2 must be null.
        var result = MapConverter.ConvertTo<MappedClass3>(new Dictionary<string, object?>
        {
            [nameof(source.EnumField1)] = source.EnumField1,
            [nameof(source.EnumField2)] = null,
            [nameof(source.NullableEnumField1)] = source.NullableEnumField1,
            [nameof(source.NullableEnumField2)] = null,
        })!;
        Print(nameof(source.EnumField1), result.EnumField1 == source.EnumField1);
        Print(nameof(source.EnumField2), result.EnumField2 == source.EnumField2);
        Print(nameof(source.NullableEnumField1), result.NullableEnumField1 == source.NullableEnumField1);
        Print(nameof(source.NullableEnumField2), result.NullableEnumField2 == source.NullableEnumField2);

        static void Print(string name, bool isIdentical) => PrintResult(nameof(Test3), name, isIdentical);
    }

    /// <summary>
    /// Writes, for example, "[MapConverterTests] Test1: IntField is identical". A mismatch shows
    /// only in this text, as nothing is counted or returned.
    /// </summary>
    static void PrintResult(string method, string name, bool result) =>
        Log.Debug($"[{nameof(MapConverterTests)}] {method}: {name} {(result ? "is" : "is not")} identical");

    /// <summary>
    /// If either list is null, the result is true only when both are. Otherwise length, items and
    /// order must match: [1, 2] equals another list [1, 2], but not [2, 1].
    /// </summary>
    static bool HasEqualValues<T>(List<T>? lhs, List<T>? rhs) => lhs == null || rhs == null ? lhs == rhs : lhs.SequenceEqual(rhs);

    [MappedData]
    sealed class MappedClass1
    {
        public int IntField;
        public string? StringField;
        public List<int>? IntListField;

        public int IntProperty { get; set; }
        public Vector2 Vector2Property { get; }
        public List<string>? StringListProperty { get; set; }
    }

    [MappedData]
    sealed class MappedClass2
    {
        public int IntField1, IntField2;
        public int? NullableIntField1, NullableIntField2;
    }

    [MappedData]
    sealed class MappedClass3
    {
        public MapTestEnum EnumField1, EnumField2;
        public MapTestEnum? NullableEnumField1, NullableEnumField2;
    }
}
