/*
 * Lists the trains and goods of the turntable's pending containers, and offers to dismantle trains
 * among them. Init and each dismantling event lead to UpdateVisuals, which returns the pooled
 * views and rebuilds everything from the current models. The parts gained are gathered in a list
 * that outlives these rebuilds, until OnClose lets the goods and parts fly off and calls the
 * caller back.
 */
using MathUtils = Corvane.MathUtils;

namespace Hollowmere.Ui;

/// <param name="OnCollect">Called when the popup closes, whichever way.</param>
[PopupData(PopupIds.TurntableSummary)]
public sealed record TurntableSummaryParameters(Action? OnCollect);

/// <summary>
/// Shows everything that the containers on the turntable hold, opened or not. The player can dismantle spare trains at once.
/// </summary>
public sealed class TurntableSummaryPopup : MerrowPopup<TurntableSummaryParameters>
{
    /// <summary>The largest number of trains that are shown on large cards.</summary>
    const int LargeCards = 4;

    /// <summary>
    /// Grows with each dismantling while the popup is open, so the panel shows the sum and not just
    /// the last batch.
    /// </summary>
    readonly List<Article> _dismantledParts = [];
    readonly List<TrainData> _trains = [];
    /// <summary>
    /// Holds the goods tiles of the latest rebuild only, which OnClose collects.
    /// </summary>
    readonly List<SummaryItemView> _tiles = [];

    [Wire] UiRect _content = null!;
    [Wire] TrainPrizeView _trainItemPrefab = null!, _smallTrainPrefab = null!;
    [Wire] SummaryItemView _itemPrefab = null!;
    [Wire] UiRect _dismantledPanel = null!;
    [Wire] RewardView _dismantledView = null!;
    [Wire] ButtonBehaviour _sellDuplicatesButton = null!;
    [Wire] ListAnimatorBehaviour _listAnimator = null!;

    static ITrainModel Trains => Context.GetModel<ITrainModel>();

    protected override void Init()
    {
        UpdateVisuals();
        _listAnimator.FadeIn();
        RegisterEvent<TrainEvents.OnTrainsDismantled>(OnTrainsDismantled);
    }

    protected override void OnClose()
    {
        base.OnClose();
        TrainRouletteStrategy.RemoveAll(Context);
        foreach (var tile in _tiles) Collect(tile);
        _dismantledView.AnimateArticles();
        _dismantledParts.Clear();
        Parameters.OnCollect?.Invoke();
    }

    /// <summary>Lets the item of a tile fly to its counter, from the middle of the window if the tile is scrolled out of it.</summary>
    static void Collect(SummaryItemView tile)
    {
        var middle = MathUtils.ScreenCenter;
        // Only the height counts. With the middle at 540, a tile centred at 1000 is 460 away and
        // flies from its own place; one at 1100 is 560 away and starts from the middle.
        if (Math.Abs(tile.Transform.Center.Y - middle.Y) < middle.Y) tile.AnimateCollect();
        else tile.AnimateCollect(middle);
    }

    void UpdateVisuals()
    {
        // Both train prefabs are returned because the card size can change between rebuilds: going
        // from five trains to four switches from small cards to large ones.
        Context.Pool.ReturnChildren(_trainItemPrefab, _content);
        Context.Pool.ReturnChildren(_smallTrainPrefab, _content);
        Context.Pool.ReturnChildren(_itemPrefab, _content);
        ShowTrains();
        ShowGoods();
        new[] { new Reward(_dismantledParts) }.DeepMerge(out var parts);
        _dismantledView.Init(parts);
        _dismantledPanel.SetActive(_dismantledParts.Count > 0);
        InitSale([.. _trains.Select(static train => train.InstanceId)]);
    }

    void ShowTrains()
    {
        _trains.Clear();
        // A container without a train looks up id 0. OfType drops the nulls, so trains that the
        // model doesn't find get no card and aren't offered for dismantling.
        _trains.AddRange(
            Context.Turntable.PendingContainers.Select(static one => Trains.GetById(one.Train?.InstanceId ?? 0)).OfType<TrainData>());
        var card = _trains.Count > LargeCards ? _smallTrainPrefab : _trainItemPrefab;
        foreach (var train in _trains.Select(static train => train.ToComposite(Context)).Order())
            Context.Pool.Retrieve(card, _content)!.Init(train.Train!);
    }

    void ShowGoods()
    {
        _tiles.Clear();
        Context.Turntable.PendingContainers.Select(static container => container.Reward)
            .Concat(Context.RewardPools.PendingContainerPools.Select(static pool => pool.Content))
            .DeepMerge(out var goods);
        foreach (var item in goods.OrderBy(static item => item.Value))
        {
            _tiles.Add(Context.Pool.Retrieve(_itemPrefab, _content)!);
            _tiles[^1].Init(item);
        }
    }

    void InitSale(int[] instanceIds)
    {
        var parts = new List<Article>();
        // The ids of all listed trains go in; the button appears only if dismantling them would
        // yield parts.
        Context.Trains.GetDismantleInfo([], parts, instanceIds);
        _sellDuplicatesButton.SetActive(parts.Count > 0);
        // The click handler keeps the ids of this rebuild, so it must be set again whenever the
        // trains change. The parts fly from this popup's own panel on closing.
        _sellDuplicatesButton.Init(() => Context.Popups.Open(new MassDismantleParameters(instanceIds, AnimateArticles: false)));
    }

    void OnTrainsDismantled(TrainEvents.OnTrainsDismantled e)
    {
        // Must come before the rebuild, which reads this list to fill and show the panel.
        _dismantledParts.AddRange(e.Parts);
        UpdateVisuals();
    }
}
