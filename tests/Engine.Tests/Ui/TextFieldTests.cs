namespace Engine.Tests.Ui;

public sealed class TextFieldTests
{
    const string Field = "<TextField id='Name' at='left top' size='300 60' with='Image' {0}><Text id='Text' at='fill' inset='10' /></TextField><Button id='Next' at='right top' size='100 50' with='Image' />";

    static Page Open(string settings = "") => new(Field.Replace("{0}", settings));

    [Fact]
    public void Writing_goes_on_at_the_caret_and_replaces_what_is_selected()
    {
        using var page = Open();
        var field = page.Get<TextField>("Name");
        page.Type("lost");
        Assert.Equal("", field.Value);                                   // the field does not have the focus yet
        page.Click("Name");
        page.Type("Zürich šk");
        page.Press(Key.Backspace);
        page.Press(Key.Home);
        page.Press(Key.Shift, Key.Right);
        page.Type("z");
        page.Press(Key.Control, Key.Right);
        page.Press(Key.Delete);
        Assert.Equal("zürich ", field.Value);
    }

    [Fact]
    public void Clipboard_and_select_all_work_but_a_password_is_never_copied()
    {
        using var page = Open();
        var field = page.Get<TextField>("Name");
        page.Click("Name");
        page.Type("Miller");
        page.Press(Key.Control, Key.A);
        page.Press(Key.Control, Key.X);
        Assert.Equal(("", "Miller"), (field.Value, page.Game.Device.Clipboard));
        page.Game.Device.Clipboard = "two\r\nlines\u0007";
        page.Press(Key.Control, Key.V);
        Assert.Equal("two lines", field.Value);
        field.Kind = TextKind.Password;
        page.Press(Key.Control, Key.A);
        page.Press(Key.Control, Key.C);
        Assert.Equal("two\r\nlines\u0007", page.Game.Device.Clipboard);
        Assert.Equal("•••••••••", page.Get<Text>("Text").Value);
    }

    [Theory]
    [InlineData("kind='Integer'", "1x2", "12")]
    [InlineData("kind='Integer'", "-7-", "-7")]
    [InlineData("limit='5'", "abcdefg", "abcde")]
    [InlineData("limit='5'", "abc👨‍👩‍👧", "abc")]
    [InlineData("limit='20'", "Hi! 🚂\u200B👨‍👩‍👧 א日ok", "Hi!  ok")]
    [InlineData("readOnly='true'", "abc", "")]
    public void Only_what_the_field_allows_is_taken(string settings, string typed, string kept)
    {
        using var page = Open(settings);
        page.Click("Name");
        if (settings.StartsWith("limit", StringComparison.Ordinal)) page.Type(typed);
        else foreach (char letter in typed) page.Type(letter.ToString());
        Assert.Equal(kept, page.Get<TextField>("Name").Value);
    }

    [Fact]
    public void Return_submits_and_leaving_ends_the_writing()
    {
        using var page = Open();
        var told = new List<string>();
        var field = page.Get<TextField>("Name");
        field.Changed.Add(text => told.Add($"changed {text}"));
        field.Submitted.Add(text => told.Add($"submitted {text}"));
        field.Ended.Add(text => told.Add($"ended {text}"));
        page.Click("Name");
        page.Type("a");
        page.Press(Key.Return);
        page.Press(Key.Tab);
        Assert.Equal(["changed a", "submitted a", "ended a"], told);
        Assert.Equal("Next", Focus.Selected?.Name);
    }

    [Fact]
    public void After_tab_arrows_move_the_keyboard_to_what_lies_there_and_never_to_what_is_covered()
    {
        using var page = new Page("""
            <Button id='Left' at='left' size='100 50' with='Image' /><Button id='Middle' size='100 50' with='Image' /><Button id='Right' at='right' size='100 50' with='Image' />
            <Image id='Cover' size='200 200' />
            """);
        int clicks = 0;
        page.Get<Button>("Right").Clicked.Add(() => clicks++);
        page.Click("Left");
        page.Press(Key.Right);
        Assert.Equal("Left", Focus.Selected?.Name);
        page.Press(Key.Tab);
        Assert.Equal("Right", Focus.Selected?.Name);
        page.Press(Key.Left);
        Assert.Equal("Left", Focus.Selected?.Name);
        page.Press(Key.Right);
        Assert.Equal("Right", Focus.Selected?.Name);
        page.Press(Key.Return);
        Assert.Equal(1, clicks);
    }
}
