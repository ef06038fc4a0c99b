using ContentBuilder;

// ContentBuilder [ROOT] [--unused]: builds content/built below the project's root, then lists the art that nothing names.
string root = Path.GetFullPath(args.FirstOrDefault(argument => !argument.StartsWith('-')) ?? ".");
var build = new ContentBuild(root);
build.Write();
build.Report.Print(Console.Out);
if (args.Contains("--unused"))
    foreach (string line in build.Game.Art.Unused()) Console.WriteLine(line);
return Math.Min(100, build.Report.Errors);
