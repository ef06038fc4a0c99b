namespace Hollowmere.Ui;

/// <summary>The endless strip that spins.</summary>
public sealed class TrainRoulettePanel : RoulettePanel
{
    const int MinCardsPerScreen = 7;

    [Wire] RouletteInfiniteScrollBehaviour _strip = null!;

    /// <summary>
    /// The speed of a spin, in rounds of all cards per second: a spin takes about the same time, however many cards there are.
    /// </summary>
    [Wire] float _turnsPerSecond = 1.5f;

    /// <summary>Each card is turned over after a random delay of up to this many seconds.</summary>
    [Wire] float _maxTrainHideDelay = 0.2f;

    protected override SnappingStrip Strip => _strip;
    protected override int Copies => 3;

    public override void StartShuffleAnimation()
    {
        if (!Object.Active) return;
        base.StartShuffleAnimation();
        foreach (var card in Cards) card.Hide(Rng.Range(0, _maxTrainHideDelay));
        Spin();
    }

    public override void StopAllAndSelectItem(Item item, Action onItemSelected)
    {
        SetState(State.StopAtSpecific);
        TriggerEventAsync(new TurntablePresentationEvents.OnRouletteStopping());
        Spin();
        Context.Sounds.PlayAudioClip(GenericAudioClip.spin_started);
        _strip.StopInfiniteScrollingAtTargetIndex(IndexOf(item), () =>
        {
            SetState(State.Stopped);
            Context.Sounds.PlayAudioClip(GenericAudioClip.spin_finished);
            onItemSelected();
        });
    }

    public override void Stop() => _strip.SnapToCurrentTarget();

    /// <summary>Arranges the cards so that common and rare ones alternate.</summary>
    protected override IEnumerable<Item> Arrange(IReadOnlyList<Item> rewards)
    {
        var cards = new List<Item>();
        while (rewards.Count > 0 && cards.Count < MinCardsPerScreen) cards.AddRange(rewards);
        cards.Shuffle();
        cards = [.. cards.OrderBy(WorthOf)];
        int half = cards.Count / 2;
        for (int i = 0; i < half; i += 2) (cards[i], cards[i + half]) = (cards[i + half], cards[i]);
        return cards;
    }

    protected override void ScrollTo(int index) => _strip.ScrollToTargetIndex(index);

    int WorthOf(Item item) => item.Id == ItemCategory.Train ? Context.Definitions.Get<TrainDefinition>(item.Value).RarityId : 0;

    void Spin()
    {
        _strip.InfiniteScrollSpeed = _strip.BlockWidth * _turnsPerSecond;
        _strip.StartInfiniteScrolling();
    }
}

/// <summary>The strip of a container that gives each of its trains once: it has two ends, and does not spin.</summary>
public sealed class TrainLuckyRoulettePanel : RoulettePanel
{
    [Wire] SnapScrollHorizontalBehaviour _strip = null!;

    protected override SnappingStrip Strip => _strip;
    protected override float Origin => (_strip.UnitWidth - _strip.Object.Rect!.Size.X) / 2;

    public override void StopAllAndSelectItem(Item item, Action onItemSelected)
    {
        SetState(State.Stopped);
        _strip.ScrollToTargetIndex(IndexOf(item), onItemSelected);
    }

    protected override IEnumerable<Item> Arrange(IReadOnlyList<Item> rewards) => rewards;
    protected override void ScrollTo(int index) => _strip.ScrollToTargetIndex(index);
}
