using ContentBuilder;
using ContentBuilder.Reading;
using ContentBuilder.Working;

// Builds content/built from the tables below the project's root, the folder given or the one it is started in.
string root = Path.GetFullPath(args.FirstOrDefault(argument => !argument.StartsWith('-')) ?? ".");
var report = new Report();
var tables = new Tables(root, report);
var texts = new Texts(root, report);
var curves = new Curves(root, report);
var economy = new Economy(tables, curves);
new MadeRows(tables, economy, curves).Add();
var rewards = new ShortReward(tables, economy, report);
var rows = new Finisher(tables, new Orders(tables, economy, curves, rewards), new Cells(tables, rewards, report), texts, report).All();

if (report.Errors == 0)
{
    string built = Directory.CreateDirectory(Path.Combine(root, "content/built")).FullName;
    foreach (var (schema, name) in tables.Schemas.Zip(["data.sqlite", "server.sqlite"]))
        Database.Write(Path.Combine(built, name), schema, rows);
}
report.Print(Console.Out);
return Math.Min(100, report.Errors);
