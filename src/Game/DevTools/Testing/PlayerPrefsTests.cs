/*
 * Saves values of several kinds through Context.PlayerPrefs, loads them again and compares.
 * RunTests is the way in: it sets _playerPrefs and resets _failures before the groups of checks,
 * which share the name TestSaveName, so each save replaces the one before. Expect counts and logs
 * a fault without stopping, and the count decides the closing notification.
 */
namespace Hollowmere.DevTools;

/// <summary>Checks that what is saved for a player on this machine is loaded unchanged.</summary>
public sealed class PlayerPrefsTests : OrvelKestraBehavior<PresentationContext>
{
    const string TestSaveName = "test_name";
    const string LogTag = nameof(PlayerPrefsTests);

    /// <summary>
    /// Records compare by value, so a loaded copy can pass ==, and SequenceEqual works for lists of
    /// them.
    /// </summary>
    static readonly TestClass Something = new("some test", 10, true, 1.2345f);
    static readonly List<TestClass> Several = [new("a", 1, true, 1), new("b", 2, false, 2)];

    PlayerPrefsManager _playerPrefs = null!;
    int _failures;

    /// <summary>Runs all checks, and deletes what they have saved.</summary>
    public void RunTests()
    {
        (_playerPrefs, _failures) = (Context.PlayerPrefs, 0);
        ReferenceTypesTests();
        ValueTypesTests();
        ListsTests();
        AbsenceTests();
        _playerPrefs.Delete(TestSaveName);
        Log.Debug("All tests finished running.", LogTag);
        Context.Notifications.Show(_failures == 0 ? "Preferences are kept" : $"{_failures} faults: see the log");
    }

    void ReferenceTypesTests()
    {
        Expect(Keep<TestClass?>(Something, null) == Something, "Saved class is not equal to loaded class.");
        // The check before left Something under this name, so if saving null did nothing, this
        // load would return it and the check would fail.
        Expect(Keep<TestClass?>(null, null) == null, "Saved data wasn't deleted when trying to save a null value.");
        Expect(Keep<string?>("test string", null) == "test string", "Saved string is not equal to loaded string.");
    }

    void ValueTypesTests()
    {
        var (some, date) = (new TestStruct("some text", 10, true, 1.2345f), new DateTime(2000, 1, 1, 10, 10, 10));
        Expect(Keep(some, default) == some, "Saved struct is not equal to loaded struct.");
        Expect(Keep(date, DateTime.MinValue) == date, "Saved DateTime is not equal to loaded DateTime.");
        Expect(Keep<int?>(5, null) == 5, "Saved nullable is not equal to loaded nullable.");
        Expect(Keep(5, 0) == 5, "Saved int is not equal to loaded int.");
        // Neighbouring floats near 1.2345 lie about 1.2e-7 apart, so the tolerance allows for
        // roughly eight such steps.
        Expect(MathF.Abs(Keep(1.2345f, 0) - 1.2345f) < 1e-6f, "Saved float is not equal to loaded float.");
    }

    void ListsTests()
    {
        Expect(Keep<List<int>>([1, 2, 3, 4, 5], []).SequenceEqual([1, 2, 3, 4, 5]), "Loaded primitive types list is not equal.");
        Expect(Keep(Several, []).SequenceEqual(Several), "Loaded reference types list is not equal.");
    }

    void AbsenceTests()
    {
        _playerPrefs.Save(TestSaveName, 5);
        _playerPrefs.Delete(TestSaveName);
        // Reads through Context.Storage instead of _playerPrefs. The fallback 0 differs from the
        // saved 5, so a 5 found here would show as a fault.
        Expect(Context.Storage.Load(TestSaveName, 0) == 0, "Data wasn't successfully deleted.");
        Expect(_playerPrefs.Load(TestSaveName, 5) == 5, "Incorrect default value for a primitive type.");
        // The fallback object itself must come back; == would also accept an equal copy.
        Expect(ReferenceEquals(_playerPrefs.Load(TestSaveName, Something), Something), "Incorrect default value for a class type.");
    }

    /// <summary>
    /// A fallback that differs from the value exposes a lost save: with Keep(5, 0), it would come
    /// back as 0 and fail the check.
    /// </summary>
    T Keep<T>(T value, T otherwise)
    {
        _playerPrefs.Save(TestSaveName, value);
        return _playerPrefs.Load(TestSaveName, otherwise);
    }

    void Expect(bool holds, string complaint)
    {
        if (holds) return;
        _failures++;
        Log.Error(complaint, LogTag);
    }

    sealed record TestClass(string StringValue, int IntValue, bool BoolValue, float FloatValue);

    readonly record struct TestStruct(string StringValue, int IntValue, bool BoolValue, float FloatValue);
}
