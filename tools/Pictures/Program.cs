using Pictures;
using SkiaSharp;

// Pictures [NAME …]: draws the people of content/sprites/people.csv, and the models that content/sprites/index.csv names as a source.
const string Sprites = "content/sprites";
var models = new ModelFiles("content/models");
var lines = File.ReadLines($"{Sprites}/people.csv").Where(line => line[0] != '#').Skip(1);
var rows = lines.Select(line => line.Split(',')).ToDictionary(row => row[0]);
foreach (var row in rows.Values.Where(row => args.Length == 0 || args.Contains(row[0])))
    foreach (string folder in row[1].Split(' ', StringSplitOptions.RemoveEmptyEntries))
    {
        bool isHead = folder is not ("speaker" or "dispatcher");
        int side = folder switch { "speaker" => 512, "dispatcher" or "tutorial" or "avatar" => 256, _ => 128 };
        var seen = row[2] == "" ? Person(row, isHead) : Person(row, isHead, -0.7f).Concat(Person(rows[row[2]], isHead, 0.7f));
        var photograph = isHead ? new Photograph(seen, 0, 2.55f) : new Photograph(seen, -0.41f, 3.48f);
        Save($"{folder}/{row[0]}", side, photograph.Take(side, onDisc: isHead));
    }

foreach (string line in File.ReadLines($"{Sprites}/index.csv"))
{
    const int side = 256;
    if (line.Split(",model ") is [var start, var source] && start.Split(',')[0] is var name && (args.Length == 0 || args.Contains(name)))
        Save(name, side, Still.Of(models, source.Split(',')[0].Split(' ')).Take(side, isBust: false));
}

IEnumerable<Piece> Person(string[] row, bool isHead, float aside = 0)
{
    var bust = new Bust(models.Colors, isHead);
    foreach (string word in row.Skip(3).SelectMany(cell => cell.Split("; ", StringSplitOptions.RemoveEmptyEntries)))
        bust.Give(word.Split(' '));
    return bust.Stand(aside);
}

void Save(string name, int side, byte[] pixels)
{
    using var picture = SKImage.FromPixelCopy(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
    using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
    AtomicFile.Write($"{Sprites}/{name}.png", png.AsSpan());
    Console.WriteLine(name);
}
