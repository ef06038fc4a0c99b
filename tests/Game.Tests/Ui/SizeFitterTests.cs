/*
 * Checks the lengths that size fitters work out for columns, grids and flow groups, and that a
 * flow group places its children as its fitter counts them. A test writes a scene into a content
 * folder, loads it, runs one frame of zero seconds and then reads the layout.
 */
using Corvane.Common.Utils;

namespace Hollowmere.GameTests;

public sealed class SizeFitterTests
{
    const string Three = "<Object size='80 30' /><Object size='80 40' /><Object size='80 20' />";

    /// <summary>
    /// Inactive children take no room: 10 + 40 + 5 + 60 + 10 = 125. Seven cells at three a row need
    /// three rows: 3 * 80 + 2 * 10 + 20 = 280. An empty column has length 0, but an empty flow
    /// group keeps its padding, 7 + 8.
    /// </summary>
    [Theory]
    [InlineData("<Column size='100 0' pad='10' gap='5' with='SimpleLayoutSizeFitter'><Object size='50 40' /><Object size='50 60' /><Object size='50 100' active='false' /></Column>", 125)]
    [InlineData("<Column size='100 0' pad='10' with='SimpleLayoutSizeFitter' />", 0)]
    [InlineData("<Grid size='340 0' pad='10' cell='100 80' gap='10 10' with='GridLayoutSizeFitter'><Object /><Object /><Object /><Object /><Object /><Object /><Object /></Grid>", 280)]
    [InlineData($"<FlowLayoutGroup size='200 0' spacingX='10' spacingY='5' with='FlowLayoutSizeFitter'>{Three}</FlowLayoutGroup>", 65)]
    [InlineData("<FlowLayoutGroup size='200 0' pad='0 7 0 8' with='FlowLayoutSizeFitter' />", 15)]
    public void A_container_becomes_as_long_as_what_it_lines_up(string container, float size)
    {
        using var content = new ContentFolder(("scenes/Page.xml", $"<Scene><Canvas>{container}</Canvas></Scene>"));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Equal(size, RunningGame.Find<LayoutSizeFitter>()!.RecalculateSize());
        Assert.Empty(content.Problems);
    }

    [Fact]
    public void A_flowing_group_breaks_its_lines_where_its_fitter_counts_them()
    {
        using var content = new ContentFolder(("scenes/Page.xml",
            $"<Scene><Canvas><FlowLayoutGroup size='200 100' spacingX='10' spacingY='5'>{Three}</FlowLayoutGroup></Canvas></Scene>"));
        content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        var group = RunningGame.Find<FlowLayoutGroup>()!.Transform;
        Assert.Equal([(0, 0), (90, 0), (0, 45)], Enumerable.Range(0, 3).Select(i => Corner((UiRect)group[i])));
    }

    /// <summary>
    /// Turns a centre-based position with y upwards into the top left corner with y downwards.
    /// </summary>
    static (float, float) Corner(UiRect rect) => (rect.AnchoredPosition.X - rect.Size.X / 2, -rect.AnchoredPosition.Y - rect.Size.Y / 2);
}
