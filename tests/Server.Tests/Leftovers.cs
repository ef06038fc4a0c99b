namespace Hollowmere.ServerTests;

/// <summary>What a test has written to the disk.</summary>
static class Leftovers
{
    /// <summary>To be called when the test is over. The save and the log of one that failed stay: chance may not bring them back.</summary>
    public static void Sweep(string folder)
    {
        if (TestContext.Current.TestState?.Result == TestResult.Failed)
            TestContext.Current.TestOutputHelper?.WriteLine($"Left to be looked at: {folder}");
        else Directory.Delete(folder, recursive: true);
    }
}
