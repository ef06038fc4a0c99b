/*
 * Plants seven mistakes in a copy of the game's content and expects the checks to report each with
 * its own line number. Write makes the copy and inserts the lines into one region, the test runs
 * the checks once over the whole folder, and Dispose deletes it.
 */
namespace Hollowmere.GameTests;

/// <summary>Tests that mistakes in a scene are reported with their file and line.</summary>
public sealed class SceneCheckTests : IDisposable
{
    /// <summary>
    /// The anchor is compared with whole lines, so its two leading spaces matter. Without such a
    /// line, IndexOf gives -1 and the insertion throws.
    /// </summary>
    const string Region = "world/Regions/alder_vale.xml", Anchor = "  <LocalMapCinematicBehaviour />";

    readonly string _content = Directory.CreateTempSubdirectory("hollowmere-").FullName;

    [Fact]
    public void Every_mistake_is_named_in_the_line_in_which_it_is_written()
    {
        (string Line, string Told)[] mistakes =
        [
            ("""<Track id="Near" gauge="1.5" line="52,-72 70,-72" />""",
                "'Near' ends 6.5 m beside 'Main': tracks join where one ends on another"),
            ("""<Track id="Sharp" gauge="1.5" line="38,20 48,22" />""", "'Sharp' meets 'Main' at"),
            ("""<Track id="Island" gauge="1.5" line="200,0 200,40" /><Place id="Cut" locationId="901" pos="212 0 20" />""",
                "no train finds a way to 'Cut' and out again"),
            ("""<Place id="Far" locationId="902" pos="-350 0 0" />""", "no track comes within 140 m of 'Far'"),
            ("""<Place id="Twin" locationId="132" pos="130 0 -100" />""", "'ForestSiding' is the place 132 already"),
            ("""<Place id="Shed" locationId="903" pos="14 0 -104"><Model mesh="barn" /></Place>""",
                "'Shed' and 'ForestSiding' stand in each other's way"),
            ("""<Place id="Hut" locationId="904" pos="54 0 -130"><Model mesh="cottage" /></Place>""",
                "'Hut' stands on the rails of 'Main'"),
        ];
        int first = Write(mistakes.Select(static mistake => mistake.Line));

        var problems = Checks.Run(_content);

        Assert.All(mistakes.Index(), mistake => Assert.Contains(problems, problem =>
            problem.Contains($"alder_vale.xml({first + mistake.Index},", StringComparison.Ordinal)
                && problem.Contains(mistake.Item.Told, StringComparison.Ordinal)));
    }

    public void Dispose() => Directory.Delete(_content, recursive: true);

    /// <summary>Copies the game's content and inserts lines into its first region. Returns the line number of the first one.</summary>
    int Write(IEnumerable<string> more)
    {
        // Copies everything, as the checks run on a complete content folder and the real one must
        // stay as it is.
        foreach (string file in Directory.EnumerateFiles(RunningGame.Content, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(_content, Path.GetRelativePath(RunningGame.Content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        List<string> lines = [.. File.ReadLines(Path.Combine(_content, Region))];
        int at = lines.IndexOf(Anchor);
        lines.InsertRange(at, more);
        AtomicFile.Write(Path.Combine(_content, Region), string.Join('\n', lines));
        return at + 1;
    }
}
