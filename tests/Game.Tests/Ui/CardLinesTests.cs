namespace Hollowmere.GameTests;

public sealed class CardLinesTests
{
    [Theory]
    [InlineData(3, 1)]
    [InlineData(8, 1)]
    [InlineData(12, 2)]
    [InlineData(40, 3)]
    public void Prizes_stay_within_their_place_however_many_there_are(int cards, int lines)
    {
        string prizes = string.Concat(Enumerable.Repeat("<Object size='228 300' />", cards));
        using var content = new ContentFolder(
            ("scenes/Page.xml", $"<Scene><Canvas><CardLines size='1800 492' gap='30'>{prizes}</CardLines></Canvas></Scene>"));
        content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        var place = RunningGame.Find<CardLines>()!.Object.Rect!;
        var all = Enumerable.Range(0, cards).Select(i => (UiRect)place[i]).ToList();
        Assert.Equal(lines, all.Select(static card => card.AnchoredPosition.Y).Distinct().Count());
        float left = all.Min(static card => card.AnchoredPosition.X) - 114, right = all.Max(static card => card.AnchoredPosition.X) + 114;
        Assert.InRange((right - left) * place.LocalScale.X, 0, 1800.1f);
        Assert.Equal(1800, left + right, 0.1f);
        Assert.Empty(content.Problems);
    }

    [Theory]
    [InlineData(2, 1.25f, 750)]
    [InlineData(10, 0.9836f, 750)]
    [InlineData(50, 0.85f, 2779.5f)]
    public void Cards_that_would_get_too_small_make_their_list_scroll(int cards, float scale, float height)
    {
        string prizes = string.Concat(Enumerable.Repeat("<Object size='342 300' />", cards));
        using var content = new ContentFolder(("scenes/Page.xml", $"""
            <Scene><Canvas><Object size='1800 750'>
              <CardLines at='fill' pivot='0.5 1' gap='30' smallest='0.85' largest='1.25' SizeFitter.width='false'>{prizes}</CardLines>
            </Object></Canvas></Scene>
            """));
        content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        var list = RunningGame.Find<CardLines>()!.Object.Rect!;
        Assert.Equal(scale, list.LocalScale.X, 0.001f);
        Assert.Equal(height, list.Size.Y * scale, 0.1f);
        Assert.Empty(content.Problems);
    }
}
