/*
 * Checks the picture that canvases build: its vertices, its draws and the sprites painted for it.
 * Page sets up markup in a game without a window, Frames moves it on, and Picture gives the
 * result. Many tests rest on one idea: a picture changed bit by bit must equal one that was built
 * in a single go. The last ones use NotedSprite, whose painting can be held up and is written
 * down, to see when and how often pictures are painted on the worker's thread.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine.Tests.Ui;

public sealed class DrawingTests
{
    [Fact]
    public void What_a_clip_hides_costs_nothing_and_what_it_cuts_ends_at_its_edge()
    {
        using var page = new Page("""
            <Clip id='Clip' at='left bottom' size='100 100'>
              <Image id='Half' at='left bottom' size='200 40' pos='50 0' color='#FF0000' /><Image at='left bottom' size='50 50' pos='400 0' />
            </Clip>
            """);
        var quad = page.Picture.Vertices;
        // Only the first image is left, with four corners; the second begins at 400, wholly
        // outside the clip.
        Assert.Equal(4, quad.Count);
        // The image begins at 50 and its quad one unit before that, at 49. It would reach to 250,
        // but the clip cuts it at 100.
        Assert.Equal((49, 100), (quad.Min(v => v.Position.X), MathF.Round(quad.Max(v => v.Position.X), 3)));
        page.Rect("Half").LocalEuler = new(0, 0, 45);
        page.Frames(1);
        // A turned image can't be cut by just moving its sides, so its corners are checked against
        // the clip with a small tolerance.
        Assert.All(page.Picture.Vertices, v => Assert.InRange(v.Position.X, -0.01f, 100.01f));
    }

    /// <summary>
    /// The moves are a whole number of units, a part of one, and two upward. The last, 400, is more
    /// than the clip's height of 200 and takes the card out of sight.
    /// </summary>
    [Theory]
    [InlineData(7, 0)]
    [InlineData(0.4f, 0)]
    [InlineData(0, 90)]
    [InlineData(0, 400)]
    public void What_has_moved_looks_as_if_it_had_always_stood_there(float x, float y)
    {
        // Starts the card at the first place and moves it to the second once it has been drawn. If
        // both are the same, the card has always stood there, which is the picture to compare
        // with. The invariant format keeps 0.4 from being written with a comma.
        static UiVertex[] Picture(string first, System.Numerics.Vector2 then)
        {
            using var page = new Page(FormattableString.Invariant($"""
                <Clip size='400 200'><Object id='Card' size='200 60' pos='{first}'>
                  <Image at='fill' corner='9' /><Canvas at='fill' ownOrder='true' order='5'><Text at='fill' value='Coal' /></Canvas>
                </Object></Clip>
                """));
            // The card is drawn before it is moved, so the move has to change a finished picture.
            page.Frames(2);
            page.Rect("Card").AnchoredPosition = then;
            page.Frames(1);
            return [.. page.Picture.Vertices];
        }
        Assert.Equal(Picture(FormattableString.Invariant($"{x} {y}"), new(x, y)), Picture("0 0", new(x, y)));
    }

    /// <summary>
    /// Makes random changes to a list, a pair of free cards and a canvas inside a group, and
    /// compares the picture with one drawn afresh. The seed fixes the course of the run, so a
    /// failure can be repeated; another call to the random numbers in between would change all that
    /// follow.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_changes_in_a_list_the_picture_is_as_if_all_were_drawn_anew(int seed)
    {
        const string card = """
            <Image size='200 60'>
              <CanvasGroup at='fill'><Text at='fill' value='Coal' /></CanvasGroup><Image size='20 20' pos='90 0' />
            </Image>
            """;
        // Twelve cards of 60 make 720 in a clip of 200, so most are hidden and scrolling brings
        // them in and out.
        using var page = new Page($"""
            <Clip size='400 200'><Column id='List' at='fill top' size='* 0'>{string.Concat(Enumerable.Repeat(card, 12))}</Column></Clip>
            <Object at='left top' size='300 300'>{card}{card}</Object>
            <CanvasGroup size='30 30'><Canvas id='Own' at='fill' ownOrder='true' order='4'><Image size='30 30' /></Canvas></CanvasGroup>
            """);
        var (random, list, canvas) = (new Random(seed), page.Rect("List"), page.Rect("Canvas").Object);
        List<Text> texts = [];
        List<Image> images = [];
        List<CanvasGroup> groups = [];
        canvas.GetAllInChildren(texts);
        canvas.GetAllInChildren(images);
        canvas.GetAllInChildren(groups);
        T Any<T>(List<T> of) => of[random.Next(of.Count)];
        // Must come before the changes run: one of them gives the ground a new sprite and relies
        // on its being there.
        foreach (var text in texts) text.Ground = text.GetInParents<Image>();
        // The column doesn't place these images.
        List<UiRect> signs = [.. images.Select(image => image.Rect).Where(rect => rect.Size.X == 20)];
        // Covers what may spoil a kept picture: moves by a part of a unit, texts that become
        // empty, objects and images switched off and on, new sizes that shift what stands below,
        // groups at an alpha of 0, 0.5 or 1, and cards that change their order.
        Action[] changes =
        [
            () => list.AnchoredPosition = new(0, random.Next(600)),
            () => list.AnchoredPosition += new System.Numerics.Vector2(0, 0.4f),
            () => Any(texts).Value = random.Next(3) == 0 ? "" : $"{random.Next(5000)}",
            () => Any(texts).Ground!.Sprite = new ShapeSprite { Ink = new(random.NextSingle(), 0, 0), Layer = [new()] },
            () => Any(images).Object.Active ^= true,
            () => Any(images).Enabled ^= true,
            () => Any(signs).AnchoredPosition += new System.Numerics.Vector2(random.Next(-9, 9), 0),
            () => Any(images).Rect.SizeDelta = new(200, random.Next(20, 90)),
            () => Any(groups).Alpha = random.Next(3) / 2f,
            () => list[random.Next(list.Count)].SiblingIndex = random.Next(list.Count),
        ];
        for (int step = 0; step < 60; step++)
        {
            // One to five changes a step, with a frame or two after each, so that some changes
            // meet a picture that hasn't settled.
            for (int i = random.Next(1, 6); i > 0; i--)
            {
                changes[random.Next(changes.Length)]();
                page.Frames(random.Next(1, 3));
            }
            // Taken as a copy before the redraw. If the list itself were kept and then filled
            // again, it would be compared with itself.
            UiVertex[] seen = [.. page.Picture.Vertices];
            // Another window size and back again makes the canvas build its picture anew, without
            // any change to the scene.
            page.Game.Device.Size = new(1000, 1000);
            page.Frames(1);
            page.Game.Device.Size = new(1920, 1080);
            page.Frames(2);
            Assert.Equal(page.Picture.Vertices, seen);
        }
    }

    [Fact]
    public void What_grows_goes_and_comes_back_leaves_all_above_it_as_it_was()
    {
        using var page = new Page("""
            <Canvas id='Low' at='fill' ownOrder='true' order='1'><Text id='Name' at='fill' value='Coal' /><Image id='Sign' size='9 9' /></Canvas>
            <Canvas at='fill' ownOrder='true' order='2'><Image size='20 20' /></Canvas>
            <Canvas id='High' at='fill' ownOrder='true' order='3'><Image size='30 30' /></Canvas>
            """);
        UiVertex[] first = [.. page.Picture.Vertices];
        var (name, sign, low, high) = (page.Get<Text>("Name"), page.Get<Image>("Sign"), page.Rect("Low").Object, page.Get<Canvas>("High"));
        // Each change goes both ways: true makes the lowest canvas grow, shrink, vanish or move,
        // and false restores it.
        Action<bool>[] changes =
        [
            there => name.Value = there ? "Coal and iron" : "Coal", there => sign.Enabled = !there, there => low.Active = !there,
            there => sign.Rect.AnchoredPosition = new(there ? 50 : 0, 0),
        ];
        foreach (var change in changes)
        {
            change(true);
            // The last eight corners belong to the single images of the two upper canvases, four
            // each. They must stay the same although the number of corners before them changes. No
            // frame is run here, so reading the picture has to take in the change.
            Assert.Equal(first[^8..], page.Picture.Vertices.TakeLast(8));
            high.Touch();
            change(false);
            Assert.Equal(first, page.Picture.Vertices);
        }
    }

    [Fact]
    public void A_new_pivot_moves_the_picture_though_its_size_stays()
    {
        using var page = new Page("<Image id='Bubble' size='200 40' />");
        page.Frames(2);
        float left = page.Picture.Vertices.Min(v => v.Position.X);
        page.Rect("Bubble").Pivot = new(1, 0.5f);
        page.Frames(1);
        // The pivot goes from the middle to the right edge. The point it is tied to stays, so the
        // image moves left by half its width, 200 / 2 = 100.
        Assert.Equal(left - 100, page.Picture.Vertices.Min(v => v.Position.X), 2);
    }

    [Fact]
    public void Groups_fade_what_is_below_them_and_canvases_are_drawn_by_their_order()
    {
        using var page = new Page("""
            <Canvas id='Front' at='fill' ownOrder='true' order='5'><Image size='10 10' color='#0000FF' /></Canvas>
            <CanvasGroup alpha='0.5' at='fill'><Image size='10 10' color='#FF0000' /></CanvasGroup>
            """);
        // The canvas with the order 5 comes first in the markup but last in the picture, and
        // Distinct keeps the order in which colours first appear. Half of 255 is rounded up to
        // 128.
        Assert.Equal([new Color32(255, 0, 0, 128), new Color32(0, 0, 255)], page.Picture.Vertices.Select(v => v.Color).Distinct());
    }

    [Fact]
    public void Only_what_is_in_the_picture_leaves_its_look()
    {
        using var page = new Page("""
            <Canvas id='Place' at='fill' ownOrder='true' order='1'>
              <CanvasGroup id='Shown' at='fill'><Image size='10 10' color='#FF0000' /></CanvasGroup><CanvasGroup id='Before' at='fill' />
            </Canvas>
            <Canvas at='fill' ownOrder='true' order='2'><Image size='10 10' color='#0000FF' /></Canvas>
            """);
        var (shown, before) = (page.Get<CanvasGroup>("Shown"), page.Get<CanvasGroup>("Before"));
        Assert.True(before.TryFreeze(shown));
        before.Alpha = 0.5f;
        // The three draws are the red image, its frozen copy at half strength and the blue image
        // above them.
        Assert.Equal([1, 0.5f, 1], page.Picture.Draws.Select(draw => draw.Alpha));
        Assert.All(page.Picture.Vertices, v => Assert.Equal(255, v.Color.A));        // the frozen picture fades as a whole
        before.Thaw();
        page.Rect("Place").Object.Active = false;
        page.Frames(2);
        // With its canvas switched off, the group is no longer in the picture, so there is nothing
        // to freeze. The two frames let the picture take that in.
        Assert.False(before.TryFreeze(shown));
    }

    [Fact]
    public void A_frame_in_which_nothing_changes_leaves_no_garbage_and_no_new_picture()
    {
        using var page = new Page("""
            <ScrollView at='fill'><Clip id='Viewport' at='fill'><Column id='Content' at='fill top' size='* 0' SizeFitter.width='false'>
              <Button size='300 80' with='Image'><Text at='fill' value='One' /></Button><Toggle size='80 40' with='Image' /><Slider size='200 40' with='Image' />
            </Column></Clip></ScrollView>
            """);
        page.Hand = new(500, 500);
        // The first frames may still lay out, paint and fill caches; measuring begins only when
        // that is over.
        page.Frames(10);
        int picture = page.Picture.Version;
        Assert.Equal(0, Garbage.Of(() => page.Frames(300)));
        // The version stands still only if no frame built the picture again, so this also catches
        // work that leaves no garbage.
        Assert.Equal(picture, page.Picture.Version);
    }

    /// <summary>
    /// A window grows from the first scale to 1 in steps of 0.01, from nearly full size or from a
    /// tenth. The image's own scale sets the width at which it ends: 200 * 0.5 = 100 and 200 * 1.5
    /// = 300.
    /// </summary>
    [Theory]
    [InlineData(0.95f, "1", 200)]
    [InlineData(0.1f, "1", 200)]
    [InlineData(0.95f, "0.5", 100)]
    [InlineData(0.95f, "1.5", 300)]
    public void While_a_window_grows_its_pictures_are_painted_only_as_they_will_stand(float first, string size, int width)
    {
        using var page = new Page($"<Object id='Window'><Image id='Coin' size='200 200' scale='{size}' /></Object>");
        var (window, sprite) = (page.Rect("Window"), new NotedSprite());
        page.Get<Image>("Coin").Sprite = sprite;
        // Adding 0.01 again and again doesn't land exactly on 1, so the loop stops just before it
        // and the full scale is set by hand.
        for (float scale = first; scale < 0.999f; scale += 0.01f)
        {
            window.LocalScale = new(scale);
            page.Frames(1);
        }
        window.LocalScale = new(1);
        while (!Canvas.AllPainted) page.Frames(1);
        // A new list of the corners, taken when painting is done; five more frames must not move
        // them.
        var standing = page.Picture.Vertices.ConvertAll(static corner => corner.Position);
        page.Frames(5);
        // One entry means one painting, at the final width and none of those on the way.
        Assert.Equal([width], sprite.Widths);
        Assert.Equal(standing, page.Picture.Vertices.ConvertAll(static corner => corner.Position));
    }

    [Fact]
    public void A_picture_that_must_stand_at_once_is_waited_for()
    {
        using var page = new Page("<Image id='View' size='200 200' atOnce='true' />");
        // Painting takes far longer than a frame needs, so the picture can be ready after a single
        // frame only if that frame waits for the worker.
        page.Get<Image>("View").Sprite = new NotedSprite { Delay = static () => Thread.Sleep(100) };
        page.Frames(1);
        Assert.True(Canvas.AllPainted);
    }

    [Fact]
    public void Only_a_picture_that_was_missed_fades_in()
    {
        using var page = new Page(
            "<Clip id='Strip' size='400 200'><Image id='Card' size='200 200' /></Clip><Image id='Other' size='200 200' />");
        var (card, other) = (page.Get<Image>("Card"), page.Get<Image>("Other"));
        using var isMissed = new ManualResetEventSlim();
        // Both images share one sprite, whose painting is held until the event is set. The event
        // then stays set, so later paintings pass at once.
        card.Sprite = other.Sprite = new NotedSprite { Delay = isMissed.Wait };
        page.Frames(1);
        // Set only after a frame in which both images had to do without their picture. The card
        // then leaves the clip before the picture arrives, so only the other image is seen to fade
        // in.
        isMissed.Set();
        card.Rect.AnchoredPosition = new(1000, 0);
        do page.Frames(1); while (page.Picture.Vertices.Count == 0);
        Assert.All(page.Picture.Vertices, static v => Assert.True(v.Color.A < 255));
        while (!Canvas.AllPainted) page.Frames(1);
        Assert.All(page.Picture.Vertices, static v => Assert.Equal(255, v.Color.A));
        card.Rect.AnchoredPosition = default;
        page.Frames(1);
        Assert.Equal(8, page.Picture.Vertices.Count);
        // The card comes back at full strength: its picture was ready by then, so nobody saw it
        // missing. Eight corners show that both images are there.
        Assert.All(page.Picture.Vertices, static v => Assert.Equal(255, v.Color.A));
    }

    [Fact]
    public void When_the_atlas_begins_anew_all_that_is_seen_stays()
    {
        using var page = new Page("<Image id='Coin' size='200 200' /><Image id='View' size='1000 1000' atOnce='true' />");
        var sprite = new NotedSprite { Delay = static () => Thread.Sleep(50) };
        page.Get<Image>("Coin").Sprite = sprite;
        do page.Frames(1); while (!Canvas.AllPainted);
        // Every round brings a new large picture that must stand at once, until the atlas has no
        // room left. The coin takes 50 milliseconds to paint, yet nothing may be unpainted after
        // any of these frames.
        for (int i = 0; i < 30; i++)
        {
            page.Get<Image>("View").Sprite = new NotedSprite();
            page.Frames(1);
            Assert.True(Canvas.AllPainted);
        }
        // Painted twice in the whole run: once at the start and once more in the course of the
        // thirty rounds.
        Assert.Equal([200, 200], sprite.Widths);
    }

    /// <summary>
    /// Paints nothing and only notes the width it was asked for. The queue takes writes from the
    /// worker while the test reads it. A width is noted after the delay, so a painting that is held
    /// up doesn't show yet.
    /// </summary>
    sealed class NotedSprite : PictureSprite
    {
        /// <summary>Runs before the picture is painted, on the worker's thread.</summary>
        public Action Delay { get; init; } = static () => { };
        public ConcurrentQueue<int> Widths { get; } = [];
        public override System.Numerics.Vector2 Size => new(200);

        protected override void Paint(SKCanvas canvas, int width, int height)
        {
            Delay();
            Widths.Enqueue(width);
        }
    }
}
