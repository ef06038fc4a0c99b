using Corvane.Common.Utils;

namespace Hollowmere.GameTests;

public sealed class PopupTests : IDisposable
{
    const string Motions = """
        <motions>
          <on event="Open" raise="OnOpened"><wait time="0.2" /></on>
          <on event="OpenInstant"><set alpha="1" /></on>
          <on event="Reopen"><tween alpha="1" time="0.1" /></on>
          <on event="Close" raise="OnClosed"><wait time="0.1" /></on>
        </motions>
        """;

    readonly ContentFolder _content = new(
        ("scenes/Page.xml", "<Scene><Canvas with='PopupsParent' settings='PopupsSettings' /></Scene>"),
        ("settings/PopupsSettings.xml", "<PopupsSettings fadersFolder='ui/Faders' stackCapacity='4' />"),
        ("motions/popup.xml", Motions),
        ("ui/Faders/Dark.xml", "<PopupBackgroundFader at='fill' category='dark' button='#.' with='Button' />"),
        ("ui/NotePopup.xml", "<NotePopup at='fill' />"),
        ("ui/PagePopup.xml", "<PagePopup at='fill' isFullscreen='true' popupRivu='#.' MotionGraph.use='popup' />"),
        ("ui/AlarmPopup.xml", "<AlarmPopup at='fill' />"));
    readonly EventAggregator _events = new();
    readonly List<string> _heard = [];

    static PopupManager Popups => PopupManager.Instance;

    public PopupTests()
    {
        Popups.Inject(_events, new GameObjectPool(), [typeof(PopupTests).Assembly]);
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(_content.Problems);
        RemarkHandler.Said.Clear();
        _events.Register<PopupEvents.OnPopupStateChanged>(e => _heard.Add($"{e.PopupId}{e.InstanceId} {e.State}"));
    }

    public void Dispose() => _content.Dispose();

    [Fact]
    public void A_popup_opens_by_its_data_shows_new_ones_and_is_used_again()
    {
        Popups.Open(new Note("first"));
        var first = Popups.Get<NotePopup>()!;
        Assert.Equal((PopupState.Open, "first", true), (first.State, first.Shown, first.Fader!.Object.ActiveInTree));
        Assert.True(first.Fader.Transform.SiblingIndex < first.Transform.SiblingIndex);
        Popups.Update(0, new Note("whoever is there"));
        Assert.Equal("whoever is there", first.Shown);
        Popups.Update(99, new Note("nobody"));
        Assert.Equal("whoever is there", first.Shown);
        Popups.Update(first.InstanceId, new Note("second"));
        Assert.Equal("second", first.Shown);
        first.Fader.Button!.Click();                                     // does nothing: only the game's own popups handle it
        Popups.Close<NotePopup>();
        Assert.True(Popups.IsEmpty());
        Assert.False(first.Object.ActiveInTree);
        Popups.Open("note", """{ "Text": "third" }""");
        Assert.Same(first, Popups.Get<NotePopup>());
        Assert.Equal((2ul, "third"), (first.InstanceId, first.Shown));
    }

    [Fact]
    public void A_full_screen_popup_hides_what_it_covers_once_it_stands_and_gives_it_back_as_it_goes()
    {
        Popups.Open(new Note("below"), [.. Enum.GetValues<MetadataExecution>().Select(static at => (IPopupMetadata)new Remark("x", at))]);
        Popups.Open(new Page());
        Assert.True(Popups.IsVisible<NotePopup>());
        Wait(0.25f);
        Assert.False(Popups.IsVisible<NotePopup>());
        Assert.Equal(PopupState.Hidden, Popups.Get<NotePopup>()!.State);
        Assert.True(Popups.HandleBackButton());
        Assert.True(Popups.IsVisible<NotePopup>());
        Wait(0.15f);
        Popups.CloseTop();
        Assert.Equal(
            ["x BeforeOpen", "x AfterOpen", "x BeforeHide", "x AfterHide", "x BeforeReopen", "x AfterReopen", "x BeforeClose",
                "x AfterClose", "empty"],
            RemarkHandler.Said);
        Assert.Equal(
            ["note1 PendingOpen", "note1 Opening", "note1 Open", "page2 PendingOpen", "page2 Opening", "note1 Hidden", "page2 Open",
                "page2 Closing", "note1 Open", "page2 Closed"],
            _heard);
    }

    [Fact]
    public void A_popup_that_gives_way_at_once_fades_takes_no_clicks_and_can_be_back_before_it_has_gone()
    {
        Popups.Open(new Page());
        Wait(0.25f);
        var page = Popups.Get<PagePopup>()!;
        Assert.Equal((PopupState.Hidden, true, false), Cover());
        Wait(0.15f);
        Assert.False(page.Object.ActiveInTree);
        Popups.CloseTop();
        Assert.Equal((PopupState.Hidden, true, false), Cover());
        Popups.CloseTop();
        Assert.Equal((PopupState.Open, true, true), Look());             // the page can be used while it fades in, and opens only once
        Wait(0.25f);
        Assert.Equal((PopupState.Open, true, true), Look());
        Assert.Equal(3, _heard.Count(static one => one == "page1 Open"));

        (PopupState State, bool IsSeen, bool TakesClicks) Cover()
        {
            Popups.Open(new Alarm(), PopupOptions.ForceFullscreen | PopupOptions.HideCoveredInstantly);
            return Look();
        }

        (PopupState State, bool IsSeen, bool TakesClicks) Look() =>
            (page.State, page.Object.ActiveInTree, page.Get<CanvasGroup>()!.BlocksPointer);
    }

    [Fact]
    public void A_popup_may_close_itself_as_its_like_uncovers_it()
    {
        Popups.Open(new Page());
        Wait(0.25f);
        var below = Popups.Peek()!;
        Popups.Open(new Page(), PopupOptions.ForceFullscreen | PopupOptions.HideCoveredInstantly);
        below.OnPopupStateChanged += static one =>
        {
            if (one.State == PopupState.Open) one.CloseSelf();
        };
        Popups.CloseTop();
        Assert.True(Popups.IsEmpty());
    }

    [Fact]
    public void A_popup_that_has_nothing_to_show_any_more_when_it_is_uncovered_closes()
    {
        Popups.Open(new Note("below"));
        var below = Popups.Get<NotePopup>()!;
        Popups.Open(new Page());
        Wait(0.25f);
        Popups.Update(below.InstanceId, new Note(NotePopup.Unwanted));
        Popups.CloseTop();
        Assert.Equal((PopupState.Closed, true), (below.State, Popups.IsEmpty()));
    }

    [Fact]
    public void What_opens_above_a_full_screen_popup_that_still_comes_does_not_uncover_those_below()
    {
        Popups.Open(new Note("below"));
        Popups.Open(new Page());
        Popups.Open(new Alarm());
        Wait(0.25f);
        Assert.Equal((false, true, true), (Popups.IsVisible<NotePopup>(), Popups.IsVisible<PagePopup>(), Popups.IsVisible<AlarmPopup>()));
    }

    [Fact]
    public void The_back_key_that_was_meant_for_a_popup_which_has_just_ended_by_itself_closes_nothing_else()
    {
        Popups.Open(new Note("below"));
        Popups.Open(new Alarm());
        Popups.Peek()!.CloseAlone();
        Wait(0.15f);
        Assert.True(Popups.HandleBackButton());
        Assert.True(Popups.IsVisible<NotePopup>());
        Wait(0.4f);
        Popups.HandleBackButton();
        Assert.True(Popups.IsEmpty());
    }

    [Fact]
    public void The_back_key_is_not_lost_on_a_popup_that_still_comes_and_never_closes_a_newer_one()
    {
        Popups.Open(new Page());
        Popups.HandleBackButton();
        Assert.Equal(PopupState.Opening, Popups.Peek()!.State);
        Wait(0.5f);
        Assert.True(Popups.IsEmpty());

        Popups.Open(new Page());
        Popups.HandleBackButton();
        Popups.Open(new Alarm());
        Wait(0.5f);
        Assert.Equal(2, Popups.GetAll().Count());
    }

    [Fact]
    public void A_popup_of_lower_priority_waits_until_the_others_have_gone()
    {
        Popups.Open(new Alarm());
        Popups.Open(new Note("first"));
        Popups.Open(new Note("second"));
        Assert.Null(Popups.Get<NotePopup>());
        Popups.CloseSpecific<AlarmPopup>();
        Assert.True(Popups.IsEmpty());                                   // waiting popups do not open after CloseSpecific
        Popups.Open(new Alarm());
        Popups.Close<AlarmPopup>();
        Assert.Equal("first", Popups.Get<NotePopup>()!.Shown);
        var guard = new Guard();
        Popups.Register(guard);
        Popups.CloseTop();
        Assert.True(Popups.IsEmpty());
        Popups.Unregister(guard);
        Popups.Open(new Alarm());
        Popups.CloseAll(instant: true);
        Assert.Equal("second", Popups.Get<NotePopup>()!.Shown);
    }

    [Fact]
    public void What_ends_without_the_players_hand_takes_nothing_with_it_and_lets_the_next_one_come()
    {
        foreach (string name in (string[])["a", "b"]) Popups.Open(new Note(name));
        Popups.GetAll().First().CloseAlone();
        Assert.Equal(["b"], Shown());
        Popups.CloseAll(instant: true);
        Popups.Open(new Alarm());
        Popups.Open(new Note("waits"));
        Popups.Peek()!.CloseAlone();
        Assert.Equal(["waits"], Shown());
    }

    [Fact]
    public void Closing_takes_what_lies_above_below_or_the_popup_alone()
    {
        foreach (string name in (string[])["a", "b", "c", "d"]) Popups.Open(new Note(name));
        Popups.CloseSpecific<NotePopup>(2);
        Assert.Equal(["a", "c", "d"], Shown());
        Popups.CloseBelow<NotePopup>(3);
        Assert.Equal(["c", "d"], Shown());
        Popups.Open(new Page());
        Popups.Close<NotePopup>();                                       // closes the upper note, and the page above it
        Assert.Equal(["c"], Shown());
        foreach (string name in (string[])["e", "f", "g", "h"]) Popups.Open(new Note(name));
        Assert.Equal(["e", "f", "g", "h"], Shown());                     // the stack holds four
        Popups.Clear();
        Assert.Empty(Popups.GetAll());
    }

    [Fact]
    public void What_cannot_open_leaves_nothing_behind()
    {
        Popups.Open("note", "{ this is no JSON");
        Popups.Open("note", new Alarm());
        Popups.Open(new Stray());
        Popups.Open("nobody", new Alarm());
        Popups.Open(new Note(NotePopup.Unwanted));                       // closes itself while it opens
        Assert.True(Popups.IsEmpty());
        Assert.Throws<InvalidOperationException>(static () =>
            Popups.Open(new Page(), PopupOptions.ForceFullscreen | PopupOptions.ForceWindowed));
        Popups.Open(new Note("still works"));
        Assert.True(Popups.IsVisible<NotePopup>());
    }

    [Fact]
    public void A_motion_that_never_ends_holds_no_popup_for_longer_than_three_seconds()
    {
        Popups.Open(new Page());
        var page = Popups.Get<PagePopup>()!;
        page.PopupRivu!.Stop();
        Wait(2.9f);
        Assert.Equal(PopupState.Opening, page.State);
        Wait(0.2f);
        Assert.Equal(PopupState.Open, page.State);
    }

    static IEnumerable<string> Shown() => Popups.GetAll().OfType<NotePopup>().Select(static popup => popup.Shown);

    void Wait(float seconds)
    {
        for (int i = 0; i < MathF.Round(seconds / 0.05f); i++)
        {
            Loop.Frame(0.05f);
            _events.DispatchAsyncEvents();
        }
    }

    [PopupData("note")]
    public sealed record Note(string Text);

    [PopupData("page")]
    public sealed record Page;

    [PopupData("alarm")]
    public readonly record struct Alarm;

    /// <summary>Data that no popup shows.</summary>
    public sealed record Stray;

    public abstract class TestPopup<TData> : Popup<TData, ModuleContext>
    {
        public override uint Priority => PopupPriority.Low;
        public override string FaderCategory => "dark";
        protected override void OnOpen() { }
        protected override void InitCloseButtons() { }
    }

    public sealed class NotePopup : TestPopup<Note>
    {
        public const string Unwanted = "unwanted";

        public string Shown { get; private set; } = "";

        protected override void OnOpen()
        {
            Shown = Parameters.Text;
            if (Shown == Unwanted) CloseSelf();
        }

        protected override void OnReopened() => OnOpen();
    }

    public sealed class PagePopup : TestPopup<Page>;

    public sealed class AlarmPopup : TestPopup<Alarm>
    {
        public override uint Priority => PopupPriority.High;
    }

    sealed class Guard : IPopupBlocker
    {
        public uint Priority => PopupPriority.Medium;
    }

    [PopupMetadata("remark")]
    public readonly record struct Remark(string Text, MetadataExecution At) : IPopupMetadata
    {
        public MetadataExecution Execution => At;
    }

    /// <summary>Records the moments at which it was called.</summary>
    public sealed class RemarkHandler : PopupMetadataHandler<Remark, object>
    {
        [ThreadStatic] static List<string>? _said;

        public static List<string> Said => _said ??= [];

        public override void OnStackEmptied() => Said.Add("empty");
        public override void Process(Remark metadata) => Said.Add($"{metadata.Text} {metadata.At}");
    }
}
