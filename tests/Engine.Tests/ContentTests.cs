/*
 * Runs the content checks on a small folder with one mistake of each kind and compares the full
 * list of messages, so a missing, extra or reordered message fails the test.
 */
namespace Engine.Tests;

public sealed class ContentTests
{
    [Fact]
    public void Check_tells_every_mistake_of_every_file()
    {
        using var content = new ContentFolder(
            ("text/en.csv", "key,text\nGUI017,Jobs\n"),
            ("ui/Good.xml", "<Object><Nameplate titleKey='GUI017' /></Object>"),
            ("ui/Bad.xml", "<Object>\n<Canvas ordr='5'><Nameplate titleKey='GUI018' /></Canvas>\n</Object>"),
            ("world/Good.xml", "<Object />"),
            ("motions/door.xml", "<motions><on event='Open'><twen of='Panel' /></on></motions>"),
            ("settings/Layers.xml", "<Layers nmes='1' />"));
        // Line and column count from 1 and point at the wrong name itself. The messages are in
        // text order, which puts (2,29) before (2,9). File names must be unique across folders, so
        // world/Good.xml clashes with ui/Good.xml.
        Assert.Equal(
        [
            "content/motions/door.xml(1,28): error: <on> has no field 'twen'. Did you mean 'tween'?",
            "content/settings/Layers.xml(1,9): error: <Layers> has no field 'nmes'. Did you mean 'names'?",
            "content/ui/Bad.xml(2,29): error: there is no text 'GUI018'. Did you mean 'GUI017'?",
            "content/ui/Bad.xml(2,9): error: <Canvas> has no field 'ordr'. Did you mean 'order'?",
            "content/world/Good.xml(1,1): error: another file is called Good too",
        ], Checks.Run(content.Path));
    }

    sealed class Nameplate : Component
    {
        /// <summary>
        /// LocaKey is what makes the check look up the value among the texts.
        /// </summary>
        [Wire, LocaKey] public string TitleKey { get; private set; } = "";
    }
}
