using System.Runtime.CompilerServices;
using Hollowmere.Benchmarks;

if (Start.IsEmptyWindow(args)) return;

// dotnet run -c Release --project tools/Benchmarks [WORD]: only the topics whose name has the word
if (args is [FirstFrame.Argument, var kind])
{
    FirstFrame.Show(kind);
    return;
}

if (args is [Restarts.Argument])
{
    Restarts.Play();
    return;
}

var topics = from type in typeof(Topic).Assembly.GetTypes()
             where type.IsSubclassOf(typeof(Topic)) && !type.IsAbstract
                 && type.Name.Contains(args.ElementAtOrDefault(0) ?? "", StringComparison.OrdinalIgnoreCase)
             orderby type.Name
             select type;

foreach (var type in topics)
{
    if (RuntimeFeature.IsDynamicCodeSupported) Console.WriteLine(type.Name);       // machine code is called by a topic
    try
    {
        using var topic = (Topic)Activator.CreateInstance(type)!;
        topic.Measure();
    }
    catch (Exception problem)                                            // the others have their say all the same
    {
        Environment.ExitCode = 1;
        Console.WriteLine($"! failed: {problem}");
    }
}
