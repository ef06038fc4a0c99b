using System.Runtime.CompilerServices;
using Hollowmere.Benchmarks;

if (Start.IsEmptyWindow(args)) return;

// dotnet run -c Release --project tools/Benchmarks [WORD]: only the topics whose name has the word.
// dotnet run --project tools/Benchmarks -- --trial: tells in a few seconds whether all of them still work.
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

var all = from type in typeof(Topic).Assembly.GetTypes()
          where type.IsSubclassOf(typeof(Topic)) && !type.IsAbstract
          orderby type.Name
          select type;

if (args is ["--trial"])
{
    Topic.Try(all.Select(static type => type.Name));
    return;
}

string word = args.ElementAtOrDefault(0) ?? "";
var topics = all.Where(type => type.Name == word).ToList();
if (topics.Count == 0) topics = [.. all.Where(type => type.Name.Contains(word, StringComparison.OrdinalIgnoreCase))];
if (topics is not [var one])
{
    Topic.RunInTurn(topics.Select(static type => type.Name));
    return;
}

// The published version is started by a topic, which has printed the name.
if (RuntimeFeature.IsDynamicCodeSupported) Console.WriteLine(one.Name);
try
{
    using var topic = (Topic)Activator.CreateInstance(one)!;
    topic.Measure();
}
catch (Exception problem)
{
    Environment.ExitCode = 1;
    Console.WriteLine($"! failed: {problem}");
}
