namespace Hollowmere.Ui;

/// <param name="Rewards">All that can be won.</param>
/// <param name="RemainingRewards">Those that are left, if each can be won only once; otherwise null.</param>
/// <param name="Region">The ordering of the region for which the trains are.</param>
/// <param name="DefaultAssetName">The container that is shown on the turntable when a card with goods is in the middle.</param>
/// <param name="TrainPowerOverride">The guaranteed power of the trains; 0 for that of their kind.</param>
public sealed record RouletteParameters(
    IReadOnlyList<Item> Rewards, IReadOnlyList<Item>? RemainingRewards, int Region, string? DefaultAssetName, int TrainPowerOverride)
{
    /// <summary>The container or the reward pool in which the rewards are.</summary>
    public Item Droppable { get; init; }

    /// <summary>Whether there is a card for this prize, and others beside it.</summary>
    public bool CanStopAt(Item item) => Rewards.Count > 1 && Rewards.Any(one => one.Id == item.Id && one.Value == item.Value);
}

/// <summary>
/// A strip with a card for everything that can be won. Until something is bought, it moves from card to card, and the turntable shows the
/// one in the middle. The strip doesn't choose the prize: it is told where to stop.
/// </summary>
public interface IRoulette
{
    /// <summary>Shows the rewards. If the strip shows the same ones already, it keeps its position and goes on spinning.</summary>
    void Init(RouletteParameters parameters);

    void StartAutoScroll();
    void StartShuffleAnimation();
    void StopAllAndSelectItem(Item item, Action onItemSelected);

    /// <summary>Cuts the spin short.</summary>
    void Stop();
}

/// <summary>What the endless strip and that with two ends have in common.</summary>
public abstract class RoulettePanel : OrvelKestraBehavior<PresentationContext>, IRoulette
{
    protected enum State { AutoScroll, ManualOverride, Shuffle, StopAtSpecific, Stopped }

    const float FocusSpeed = 5;

    [Wire] UiRect _content = null!;
    [Wire] TrainRouletteTrainView _trainPrefab = null!;
    [Wire] ColoredArticleButton _articlePrefab = null!;

    /// <summary>The seconds for which a card stays in the middle.</summary>
    [Wire] float _autoScrollDelay = 2;

    State _state = State.Stopped;
    int _shownIndex;
    float _focus;

    protected RouletteParameters Parameters { get; private set; } = new([], null, 0, null, 0);

    /// <summary>The rewards, in the order of the strip.</summary>
    protected List<Item> Rewards { get; } = [];
    protected List<RouletteCard> Cards { get; } = [];
    protected abstract SnappingStrip Strip { get; }

    public void Init(RouletteParameters parameters)
    {
        bool isSame = Cards.Count > 0 && Parameters.Rewards.SequenceEqual(parameters.Rewards);
        Parameters = parameters;
        if (!isSame) RebuildUI();
        for (int i = 0; i < Cards.Count; i++) Fill(Cards[i], i % Rewards.Count);
    }

    public void StartAutoScroll()
    {
        SetState(State.AutoScroll);
        ScrollTo(Rewards.Count / 2);
    }

    public virtual void StartShuffleAnimation() => SetState(State.Shuffle);

    public abstract void StopAllAndSelectItem(Item item, Action onItemSelected);

    public virtual void Stop() { }

    protected abstract IEnumerable<Item> Arrange(IReadOnlyList<Item> rewards);

    /// <summary>How many times the strip contains all rewards.</summary>
    protected virtual int Copies => 1;
    protected abstract void ScrollTo(int index);

    /// <summary>Returns the index of the item's card, which may show another amount.</summary>
    protected int IndexOf(Item item) => Rewards.FindIndex(one => one.Id == item.Id && one.Value == item.Value);

    protected void SetState(State state)
    {
        Unschedule(ScrollToNext);
        _state = state;
        Strip.IsScrollRectActive = state is State.AutoScroll or State.ManualOverride;
        Strip.InvalidateCallbackState();
    }

    protected override void WhenCreated()
    {
        Strip.OnSnapPositionChanged += OnSnapIndexChanged;
        Strip.OnDragStarted += () => SetState(State.ManualOverride);
    }

    protected override void WhenDisabled() => SetState(State.Stopped);

    /// <summary>Enlarges the card in the middle and moves its neighbours aside, except while the strip spins.</summary>
    protected override void EveryFrameLate()
    {
        float wanted = _state is State.Shuffle or State.StopAtSpecific ? 0 : 1, step = Clock.Delta * FocusSpeed;
        _focus += Math.Clamp(wanted - _focus, -step, step);
        float first = (_content.AnchoredPosition.X + Origin) / Strip.UnitWidth;
        for (int i = 0; i < Cards.Count; i++) Cards[i].Focus(first + i, _focus);
    }

    /// <summary>How far the first card is from the middle when the content has not moved.</summary>
    protected virtual float Origin => 0;

    void RebuildUI()
    {
        Context.Pool.ReturnChildren(_trainPrefab, _content);
        Context.Pool.ReturnChildren(_articlePrefab, _content);
        Cards.Clear();
        Rewards.Clear();
        Rewards.AddRange(Arrange(Parameters.Rewards));
        Strip.UnitCount = Rewards.Count * Copies;
        for (int i = 0; i < Strip.UnitCount; i++)
            Cards.Add(Rewards[i % Rewards.Count].Id == ItemCategory.Train
                ? Context.Pool.Retrieve(_trainPrefab, _content)!
                : Context.Pool.Retrieve(_articlePrefab, _content)!);
    }

    void Fill(RouletteCard card, int index)
    {
        var reward = Rewards[index];
        bool isCollected = Parameters.RemainingRewards?.Contains(reward) == false;
        if (card is TrainRouletteTrainView train)
            train.Init(reward, Parameters.Region, isCollected, () => OnRouletteElementClick(index), Parameters.TrainPowerOverride);
        else ((ColoredArticleButton)card).Init(reward, () => OnRouletteElementClick(index));
    }

    void OnRouletteElementClick(int index)
    {
        if (!Strip.IsScrollRectActive) return;
        SetState(State.ManualOverride);
        ScrollTo(index);
    }

    void OnSnapIndexChanged(int index)
    {
        if (_state is not (State.AutoScroll or State.ManualOverride) || index >= Rewards.Count) return;
        var reward = Rewards[_shownIndex = index];
        if (reward.Id == ItemCategory.Train) Context.Turntable.ShowTrain(Context.Definitions.Get<TrainDefinition>(reward.Value));
        else Context.Turntable.Screen.Turntable.SwitchToOpenedPartsContainer(reward, Parameters.DefaultAssetName, ShowDrops);
        if (_state == State.AutoScroll) ScheduleOnce(ScrollToNext, _autoScrollDelay);
    }

    void ShowDrops() => Context.Popups.Open(new ContainerDropsParameters([Parameters.Droppable]));

    void ScrollToNext() => ScrollTo((_shownIndex + 1) % Rewards.Count);
}
