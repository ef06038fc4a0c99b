using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class TextTests
{
    [Theory]
    [InlineData("a<b>b</b>c", "abc")]
    [InlineData("<uppercase>straße</uppercase> <lowercase>ABC</lowercase>", "STRAßE abc")]
    [InlineData("1 < 2 and <x>", "1 < 2 and <x>")]
    [InlineData("line<br>break", "line\nbreak")]
    [InlineData("<color=nothing>kept</color>", "<color=nothing>kept")]
    public void Tags_are_not_shown_but_unknown_ones_are(string text, string shown)
    {
        using var page = new Page("<Text id='Text' size='900 100' />");
        page.Get<Text>("Text").Value = text;
        Assert.Equal(shown, page.Get<Text>("Text").Plain);
    }

    [Fact]
    public void A_closing_tag_restores_what_was_before_it()
    {
        using var page = new Page("<Text id='Text' size='900 100' fontSize='20' color='#000000' />");
        page.Get<Text>("Text").Value = "<color=#FF0000>n<size=150%>n<color=#00FF00>n</color>n</size>n</color>n<size=10>n";
        var letters = page.Picture.Vertices.Chunk(4)
            .Select(quad => ((Color)quad[0].Color, MathF.Round((quad[1].Position.Y - quad[0].Position.Y) / 5)));
        Assert.Equal(
            [(Color.Red, 2), (Color.Red, 3), (Color.Green, 3), (Color.Red, 3), (Color.Red, 2), (Color.Black, 2), (Color.Black, 1)],
            letters);
    }

    [Theory]
    [InlineData("one two <link=x>three</link> four five", 1)]
    [InlineData("one two <nobr><link=x>three</link> four</nobr> five", 2)]
    [InlineData("one two three four <link=x>five</link>", 2)]
    [InlineData("one<br><br><link=x>two</link>", 3)]
    [InlineData("averylongwordthatfitsnowhere <link=x>two</link>", 3)]
    public void Lines_break_between_words_and_never_inside_what_belongs_together(string words, int line)
    {
        using var page = new Page("<Text id='Text' at='left top' size='190 400' align='left top' wrap='true' fontSize='24' />");
        var text = page.Get<Text>("Text");
        text.Value = words;
        float high = text.PreferredSize.Y / MathF.Round(text.PreferredSize.Y / 32.7f);
        var lines = Enumerable.Range(1, 4)
            .Where(number => Enumerable.Range(0, 190).Any(x => text.LinkAt(new(x, 1080 - (number - 0.5f) * high)) == "x"));
        Assert.Equal([line], lines);
    }

    [Fact]
    public void A_link_is_met_where_its_words_stand_and_only_there()
    {
        using var page = new Page("<Text id='Text' at='left top' size='900 40' align='left' value='See the &lt;link=rules&gt;rules of the game&lt;/link&gt;.' />");
        var text = page.Get<Text>("Text");
        Assert.Equal((null, "rules", null), (text.LinkAt(new(20, 1060)), text.LinkAt(new(150, 1060)), text.LinkAt(new(800, 1060))));
    }

    [Fact]
    public void Words_that_grow_in_another_language_become_smaller_until_they_fit()
    {
        using var page = new Page("<Text id='Text' at='left top' size='100 40' autoSize='true' align='left' fontSize='24' value='Go' />");
        float Right() => page.Picture.Vertices.Max(vertex => vertex.Position.X);
        Assert.InRange(Right(), 20, 40);
        page.Get<Text>("Text").Value = "Einverstanden";
        Assert.InRange(Right(), 95, 101);
    }

    [Theory]
    [InlineData("Messingkiste", 1)]
    [InlineData("Pass der Packtage", 2)]
    [InlineData("Donaudampfschifffahrtsgesellschaft", 5)]       // too long at any size, so the font size stays
    public void A_word_becomes_smaller_before_it_is_cut(string words, int lines)
    {
        using var page = new Page(
            "<Text id='Text' at='left top' size='100 200' autoSize='true' wrap='true' align='left top' fontSize='24' />");
        page.Get<Text>("Text").Value = words;
        var heights = page.Picture.Vertices.Select(vertex => vertex.Position.Y).ToList();
        Assert.Equal(lines, MathF.Round((heights.Max() - heights.Min()) / 30));
    }

    [Fact]
    public void The_line_around_letters_is_as_wide_as_their_font_says()
    {
        using var page = new Page(
            "<Text id='Text' at='center' size='400 200' align='center' fontSize='100' outline='#000000' value='H' />");
        float Width() => page.Picture.Vertices.Max(vertex => vertex.Position.X) - page.Picture.Vertices.Min(vertex => vertex.Position.X);
        float usual = Width();
        Assets.Load<Font>("Text").Lettering = new() { OutlineThickness = 2 };
        page.Get<Text>("Text").FontSize = 100.01f;
        Assert.Equal(2 * 8.5f, Width() - usual, tolerance: 2);
    }

    [Theory]
    [InlineData("Title")]
    [InlineData("Text")]
    [InlineData("Strong")]
    public void The_fonts_of_the_game_have_the_letters_of_all_its_languages(string name)
    {
        const string letters = "ÄÖÜäöüß áéíóúñ¿¡ àâçèêëîïôûœ ãõ ąćęłńóśźż čďěňřšťůž ğışİ ăâđêôơư ạảấầẩẫậắằẳẵặẹẻẽếềểễệỉịọỏốồổỗộớờởỡợụủứừửữựỳỵỷỹ Привет Ёё 日本語カタカナ 한국어 简体中文 0123456789 €$×−–…";
        using var game = Headless.Start(Page.Shipped);
        var font = Assets.Load<Font>(name);
        var faces = font.Fallbacks.Prepend(font)
            .Select(one => new SKFont(SKTypeface.FromFile(Path.Combine(Page.Shipped, "fonts", one.File)))).ToArray();
        Assert.Equal("", string.Concat(letters.Where(letter => !faces.Any(face => face.ContainsGlyph(letter)))));
    }
}
