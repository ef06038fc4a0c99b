/*
 * Finds the concrete definition classes of the core assembly by reflection and runs the test once
 * for each, so a new class is covered without a change here.
 */
namespace Hollowmere.CoreTests.Model;

/// <summary>Reads every member of every row, so that errors show here and not when a screen first shows the row.</summary>
public sealed class DefinitionTests
{
    static readonly MethodInfo Read = typeof(DefinitionTests).GetMethod(nameof(Rows), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static TheoryData<Type> Classes =>
        [.. TestGame.Core.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(DefinitionBase)))];

    [Theory]
    [MemberData(nameof(Classes))]
    public void Every_member_of_every_row_can_be_read(Type row)
    {
        // The row type is known only at run time, so Rows is closed over it by reflection.
        // DoNotWrapExceptions lets a getter's own exception reach the test report.
        var rows = (IEnumerable<DefinitionBase>?)Read.MakeGenericMethod(row)
            .Invoke(null, BindingFlags.DoNotWrapExceptions, null, [TestGame.Definitions], null);
        Assert.NotNull(rows);
        foreach (var one in rows)
            foreach (var member in row.GetProperties().Where(member => member.GetIndexParameters().Length == 0))
                member.GetValue(one, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    static IEnumerable<DefinitionBase>? Rows<T>(GameDefinitions store) where T : DefinitionBase, new() => store.Get<T>();
}
