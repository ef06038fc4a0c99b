using System.Runtime.CompilerServices;
using System.Text;

namespace Engine.Tests;

/// <summary>A test that fails shows what went wrong in its own game, not in all that run beside it.</summary>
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
