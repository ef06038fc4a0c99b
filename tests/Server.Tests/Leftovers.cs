namespace Hollowmere.ServerTests;

/// <summary>Removes what a test has written to the disk.</summary>
static class Leftovers
{
    /// <summary>
    /// To be called when the test is over. The files of a failed test are kept, since a random failure may not come again.
    /// </summary>
    public static void Sweep(string folder)
    {
        if (TestContext.Current.TestState?.Result == TestResult.Failed)
            TestContext.Current.TestOutputHelper?.WriteLine($"Left to be looked at: {folder}");
        else Directory.Delete(folder, recursive: true);
    }
}
