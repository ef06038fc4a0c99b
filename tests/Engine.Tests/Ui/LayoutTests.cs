/*
 * Checks where the layout puts rectangles, from single ones tied to an edge to rows, columns,
 * grids and the canvas itself. The tests set up markup in a Page and compare boxes by
 * hand-reckoned numbers, measured from the top left with y going down. Where something changes
 * later, a frame or Layout.Rebuild has to come before the boxes are read again.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

public sealed class LayoutTests
{
    /// <summary>
    /// The page is 1920 by 1080, and the inset goes left, top, right, bottom: filling with 28 108
    /// 28 28 leaves 1920 - 56 = 1864 by 1080 - 136 = 944. A position counts upwards while a box
    /// counts down, so the centred box at (1080 - 50) / 2 = 515 moves to 523 with -8.
    /// </summary>
    [Theory]
    [InlineData("at='left top' size='100 50' inset='10 20'", 10, 20, 100, 50)]
    [InlineData("at='right bottom' size='100 50' inset='0 0 10 20'", 1810, 1010, 100, 50)]
    [InlineData("at='center' size='100 50' pos='0 -8'", 910, 523, 100, 50)]
    [InlineData("at='fill' inset='28 108 28 28'", 28, 108, 1864, 944)]
    [InlineData("at='fill top' size='* 92' inset='10'", 10, 10, 1900, 92)]
    public void Rectangles_stand_where_they_are_tied(string place, float x, float y, float width, float height)
    {
        using var page = new Page($"<Object id='Box' {place} />");
        Assert.Equal(new Rect(x, y, width, height), page.Box("Box"));
    }

    [Fact]
    public void A_row_gives_spare_room_to_those_that_fill_and_takes_missing_room_from_those_that_can_shrink()
    {
        using var page = new Page("""
            <Row at='left top' size='500 100' gap='10' pad='20 0 20 0'>
              <Object id='A' size='100 40' /><Object id='B' size='* 40' /><Object id='Off' size='100 40' active='false' /><Object id='C' size='50 *' />
            </Row>
            <Row at='left top' size='190 100' inset='0 200' gap='10'>
              <Object id='Firm' size='100 40' /><Object id='Soft' size='0 40' LayoutItem.min='20 0' LayoutItem.preferred='120 40' />
            </Row>
            """);
        // Of 500, the padding takes 40, two gaps 20 and the firm sizes 150, which leaves 290 for
        // B. The inactive object takes neither room nor a gap. A height of 40 is centred at 30,
        // while C fills the whole 100.
        Assert.Equal(
            (new Rect(20, 30, 100, 40), new Rect(130, 30, 290, 40), new Rect(430, 0, 50, 100)),
            (page.Box("A"), page.Box("B"), page.Box("C")));
        // After the gap 180 are left for wishes of 100 and 120. Firm has no smaller minimum, so
        // Soft gives way to 80, still above its minimum of 20.
        Assert.Equal((100, 80), (page.Box("Firm").Width, page.Box("Soft").Width));
    }

    [Fact]
    public void A_column_grows_with_its_texts_and_what_stands_below_follows()
    {
        using var page = new Page("""
            <Column id='List' at='left top' size='300 0' stretch='true' SizeFitter.width='false'>
              <Text id='Words' wrap='true' value='one' /><Object id='Below' size='* 50' />
            </Column>
            """);
        float oneLine = page.Box("Words").Height;
        page.Get<Text>("Words").Value = "as many words as it takes to fill more than just one of these lines";
        page.Frames(1);
        // The text wraps to three lines. Its height may differ a little from three single ones,
        // but what stands below must follow it exactly.
        Assert.Equal(3 * oneLine, page.Box("Words").Height, 1f);
        Assert.Equal(page.Box("Words").Height, page.Box("Below").Y);
        Assert.Equal(page.Box("Words").Height + 50, page.Box("List").Height);
    }

    [Fact]
    public void What_is_hidden_leaves_no_gap()
    {
        using var page = new Page("""
            <Column at='left top' size='300 300' align='left top'>
              <Column size='300 0'><Object size='100 40' /><Image id='Step' size='100 60' /></Column>
              <Object id='Below' size='100 50' />
            </Column>
            """);
        // The inner column gives no height of its own and takes 40 + 60 = 100 from its content.
        // When the image is hidden, the change has to pass through it to the outer column.
        Assert.Equal(100, page.Box("Below").Y);
        page.Get<Image>("Step").Object.Active = false;
        page.Frames(1);
        Assert.Equal(40, page.Box("Below").Y);
    }

    [Fact]
    public void A_grid_breaks_its_lines_and_an_optional_picture_takes_no_room()
    {
        using var page = new Page("""
            <Grid at='left top' size='320 300' cell='100 50' gap='10 10' align='left top'><Object /><Object /><Object /><Object id='Fourth' /></Grid>
            <Row at='left bottom' size='300 50' gap='10' align='left'><Image id='Icon' size='40 40' optional='true' /><Object id='After' size='40 40' /></Row>
            """);
        // Three cells and two gaps fill the 320 exactly, so the fourth cell starts a new line at
        // 50 + 10 = 60.
        Assert.Equal(new Rect(0, 60, 100, 50), page.Box("Fourth"));
        // The optional image has no sprite, so it gives up its gap along with its room.
        Assert.Equal(0, page.Box("After").X);
    }

    /// <summary>
    /// The scale is the smaller of width / 1920 and height / 1080, times the player's size. A
    /// window of 960 by 1080 gets 0.5 and so 1920 by 2160 units; at a player's size of 1.25 the
    /// usual window holds 1920 / 1.25 = 1536 by 864.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1, 1920, 1080)]
    [InlineData(2560, 1080, 1, 2560, 1080)]
    [InlineData(960, 1080, 1, 1920, 2160)]
    [InlineData(1920, 1080, 1.25f, 1536, 864)]
    public void A_canvas_keeps_its_units_and_gives_more_room_in_other_shapes_of_window(
        int width, int height, float player, float x, float y)
    {
        using var page = new Page("", width, height);
        Canvas.PlayerSize = player;
        page.Frames(1);
        Assert.Equal(new Vector2(x, y), page.Get<Canvas>("Canvas").Size);
    }

    [Fact]
    public void A_layout_can_be_asked_for_at_once()
    {
        using var page = new Page("<Row id='Row' at='left top' size='500 100' align='left'><Object id='First' size='50 50' /></Row>");
        var more = new SceneObject("More", page.Rect("Row"));
        more.Rect!.SizeDelta = new(30, 30);
        // Takes the place of a frame: the new object is put right after the first one, at 50,
        // before the game runs on.
        Layout.Rebuild(page.Rect("Row"));
        Assert.Equal(50, page.Box("More").X);
    }
}
