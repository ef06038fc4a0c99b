/*
 * Reads the tables of people and sprites, stops with exit code 1 before drawing if they have
 * errors, and otherwise writes a PNG for each wanted picture. Person turns a row into pieces, a
 * Photograph turns these into pixels, and Save writes them. Layers does the same for a figure, but
 * splits it into body, head and small patches for eyes and mouth. Names given as arguments limit
 * the work to those rows.
 */
using ContentBuilder;
using ContentBuilder.Reading;
using Pictures;
using SkiaSharp;

// Pictures [NAME …]: draws the people of content/sprites/people.csv, and the models that content/sprites/index.csv names as a source.
const string Sprites = "content/sprites";
// The part rectangles in Layers are in pixels of a picture this size, so they must change with it.
const int Side = 512;
var models = new ModelFiles("content/models");
var report = new Report();
// Looked up by name for "beside" as well; two rows of the same name would throw here.
var people = Read("people").ToDictionary(row => row["name"]);
var sprites = Read("index");
report.Print(Console.Error);
if (report.Errors > 0) return 1;
foreach (var row in people.Values.Where(IsWanted))
    foreach (string folder in row["pictures"].Split(' ', StringSplitOptions.RemoveEmptyEntries))
    {
        if (folder == "figure")
        {
            Layers(row);
            continue;
        }
        bool isHead = folder is not ("speaker" or "dispatcher");
        int side = folder switch { "speaker" => Side, "dispatcher" or "tutorial" or "avatar" => 256, _ => 128 };
        // Person is called with opposite offsets for two people, which also makes both smaller and
        // puts the first one further back.
        var seen = row["beside"] == "" ? Person(row, isHead) : Person(row, isHead, -0.7f).Concat(Person(people[row["beside"]], isHead, 0.7f));
        var photograph = isHead ? new Photograph(seen, 0, 2.55f) : new Photograph(seen, -0.41f, 3.48f);
        Save($"{folder}/{row["name"]}", side, photograph.Take(side, onDisc: isHead));
    }

foreach (var row in sprites.Where(IsWanted))
{
    const int side = 256;
    // What follows the word "model" goes to Still.Of; a row with any other source is passed over.
    if (row["source"].Split(' ') is ["model", .. var source]) Save(row["name"], side, Still.Of(models, source).Take(side, isBust: false));
}
return 0;

List<WrittenRow> Read(string table) => [.. CsvFile.Read(".", $"{Sprites}/{table}.csv", report)];

bool IsWanted(WrittenRow row) => args.Length == 0 || args.Contains(row["name"]);

// Draws a speaker in layers that move by themselves: the body, the head, and what changes in the face when the eyes close or the
// mouth opens.
void Layers(WrittenRow row)
{
    // Kept because each patch is compared with it.
    byte[] head = Layer(row, isHead: true);
    Save($"figure/{row["name"]}-body", Side, Layer(row, isHead: false));
    Save($"figure/{row["name"]}-head", Side, head);
    Change("lids", new(192, 160, 368, 248), "eyes", "asleep");
    Change("mouth", new(208, 224, 352, 320), "face", "laugh");

    // Draws only those pixels of the face that change if the person has other eyes or another mouth.
    void Change(string name, SKRectI part, string word, string other)
    {
        string[] words = row["face"].Split("; ");
        int at = Array.FindIndex(words, each => each.Split(' ')[0] == word);
        // Without the word, or with a hidden mouth, there is nothing to change and no patch is
        // written.
        if (at < 0 || words[at].Contains(" hidden")) return;
        string[] face = words[at].Split(' ');
        // The eyes are replaced together with their arguments. Of the face, just the third word
        // changes: "face gold wry 0.12" becomes "face gold laugh 0.12". A face that laughs already
        // gets a smile instead, or the patch would be empty.
        if (word == "eyes") words[at] = other;
        else words[at] = string.Join(' ', [.. face[..2], face.ElementAtOrDefault(2) == other ? "smile" : other, .. face.Skip(3)]);
        byte[] changed = Layer(row.With(("face", string.Join("; ", words))), isHead: true, part.Contains);
        var patch = new byte[part.Width * part.Height * 4];
        for (int i = 0; i < patch.Length; i += 4)
        {
            // Byte i of the patch is pixel i / 4, whose row and column are moved by the corner of
            // the part. Pixels equal to the head's stay transparent, so the patch can lie on top
            // of it.
            int from = ((part.Top + i / 4 / part.Width) * Side + part.Left + i / 4 % part.Width) * 4;
            if (!changed.AsSpan(from, 4).SequenceEqual(head.AsSpan(from, 4))) changed.AsSpan(from, 4).CopyTo(patch.AsSpan(i));
        }
        Save($"figure/{row["name"]}-{name}", part.Width, patch);
    }
}

// Builds the whole person and hides one half, so the hidden half still casts its shadow. The frame
// is that of the speaker picture, so the layers fit on each other.
byte[] Layer(WrittenRow row, bool isHead, Func<int, int, bool>? isNeeded = null) =>
    new Photograph(Person(row, false), -0.41f, 3.48f, piece => piece.IsHead == isHead).Take(Side, isNeeded: isNeeded);

IEnumerable<Piece> Person(WrittenRow row, bool isHead, float aside = 0)
{
    var bust = new Bust(models.Colors, isHead);
    // Words are given in the order of the columns, so the column with the face must come before
    // those that place things on it.
    var looks = row.Columns.Except(["name", "pictures", "beside"]);
    foreach (string word in looks.SelectMany(column => row[column].Split("; ", StringSplitOptions.RemoveEmptyEntries)))
        bust.Give(word.Split(' '));
    return bust.Stand(aside);
}

void Save(string name, int width, byte[] pixels)
{
    // The height follows from the number of bytes, 4 a pixel. Premul matches what Take returns.
    var format = new SKImageInfo(width, pixels.Length / width / 4, SKColorType.Rgba8888, SKAlphaType.Premul);
    using var picture = SKImage.FromPixelCopy(format, pixels);
    using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
    AtomicFile.Write($"{Sprites}/{name}.png", png.AsSpan());
    Console.WriteLine(name);
}
