using System.Runtime.CompilerServices;
using System.Text;

namespace Engine.Tests;

/// <summary>
/// Writes the log of each game to the output of its own test, so that a failed test does not show the problems of others.
/// </summary>
sealed class TestLog : TextWriter
{
    public override Encoding Encoding => Encoding.UTF8;

    [ModuleInitializer]
    internal static void Use() => Logger.Default.Output = new TestLog();

    public override void WriteLine(string? value)
    {
        if (value?.StartsWith("Log: ", StringComparison.Ordinal) != false) return;
        try
        {
            TestContext.Current.TestOutputHelper?.WriteLine(value);
        }
        catch (InvalidOperationException)
        {
            // Work that has outlived its test.
        }
    }
}
