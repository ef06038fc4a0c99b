/*
 * Shows how far the packing has come, for the whole train and for the open wagon.
 * TrainProgressPanel builds a WagonProgress for each wagon, which in turn builds a reward view for
 * each tier of the definition; ObjectivesPanel works apart from them on the active wagon. Both
 * panels register their events on creation, but the handlers read the run stored by Init, so Init
 * must precede those events. WagonResult also uses WagonProgress, feeding it a rising score.
 */
namespace Hollowmere.Minigames;

/// <summary>The wagons of the train, each with the crates that it has won.</summary>
public sealed class TrainProgressPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _wagonProgressesParent = null!;
    [Wire] WagonProgress _wagonProgress = null!;

    /// <summary>
    /// A row's position equals its wagon's index, which the block handler relies on when it looks
    /// up the active wagon, so rows must be added in train order.
    /// </summary>
    readonly List<WagonProgress> _wagonProgresses = [];
    TrainTrisGameManager _game = null!;

    public void Init(TrainTrisGameManager game)
    {
        _game = game;
        Context.Pool.ReturnChildren(_wagonProgress, _wagonProgressesParent);
        _wagonProgresses.Clear();
        for (int i = 0; i < game.Wagons.Count; i++)
        {
            _wagonProgresses.Add(Context.Pool.Retrieve(_wagonProgress, _wagonProgressesParent)!);
            _wagonProgresses[i].Init(game, i, game.GetHighestScorePercent(i));
        }
        RefreshActiveWagon();
    }

    protected override void WhenCreated()
    {
        // Refreshes the active wagon's row alone, with its best score, not its present one.
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(
            _ => _wagonProgresses[_game.ActiveWagonIndex].RefreshRewards(_game.GetActiveWagonHighestScorePercent()));
        RegisterEvent<TrainTrisEvents.OnActiveWagonChanged>(_ => RefreshActiveWagon());
    }

    void RefreshActiveWagon()
    {
        foreach (var wagon in _wagonProgresses) wagon.SetAsActive(_game.ActiveWagonIndex);
    }
}

/// <summary>A wagon's number and the crates for it, which are pale until it has won them.</summary>
public sealed class WagonProgress : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!;
    [Wire] SceneObject _activeIndicator = null!;
    [Wire] UiRect _rewardsParent = null!;
    [Wire] WagonProgressReward _wagonProgressReward = null!;

    readonly List<WagonProgressReward> _wagonProgressRewards = [];
    int _wagonIndex;

    /// <param name="game">The run to which the wagon belongs.</param>
    /// <param name="wagonIndex">The wagon's place in the train.</param>
    /// <param name="score">How full the wagon was at best, in percent.</param>
    public void Init(TrainTrisGameManager game, int wagonIndex, int score)
    {
        // Indices start at 0 and labels at 1, so index 2 reads as wagon 3. The indicator stays off
        // until SetAsActive is called with this index.
        _wagonIndex = wagonIndex;
        (_nameText.Value, _activeIndicator.Active) = ("packing.wagon".Translate(wagonIndex + 1), false);
        Context.Pool.ReturnChildren(_wagonProgressReward, _rewardsParent);
        _wagonProgressRewards.Clear();
        foreach (var tier in game.TrainTris.Definition.WagonRewards)
        {
            _wagonProgressRewards.Add(Context.Pool.Retrieve(_wagonProgressReward, _rewardsParent)!);
            _wagonProgressRewards[^1].Init(tier);
            _wagonProgressRewards[^1].RefreshVisuals(score, isInitial: true);
        }
    }

    public void RefreshRewards(int score)
    {
        foreach (var reward in _wagonProgressRewards) reward.RefreshVisuals(score, isInitial: false);
    }

    public void SetAsActive(int activeWagonIndex) => _activeIndicator.Active = activeWagonIndex == _wagonIndex;
}

/// <summary>How full the open wagon is, and from where on it wins its crates.</summary>
public sealed class ObjectivesPanel : OrvelKestraBehavior<PresentationContext>
{
    const float FillTime = 0.3f;

    [Wire] Slider _progressBar = null!;
    [Wire] Text _progressText = null!, _placesText = null!;
    [Wire] AdventureBonusesView _objectives = null!;

    TrainTrisGameManager _game = null!;
    Tween? _filling;

    public void Init(TrainTrisGameManager game)
    {
        (_game, _progressBar.Value) = (game, 0);
        _objectives.Clear();
        // ScoreFrom is in percent, but marks are placed by share: a tier from 75 goes to 0.75.
        foreach (var tier in game.TrainTris.Definition.WagonRewards)
            _objectives.Add(tier.ScoreFrom / 100f).Init(tier.SpriteId, tier.ScoreFrom, tier.ScoreFrom.Percent(), "packing.crate_at");
        RefreshVisuals();
    }

    protected override void WhenCreated()
    {
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(_ => RefreshVisuals());
        RegisterEvent<TrainTrisEvents.OnTileRemoved>(_ => RefreshVisuals());
        RegisterEvent<TrainTrisEvents.OnActiveWagonChanged>(_ => RefreshVisuals());
    }

    void RefreshVisuals()
    {
        var wagon = _game.ActiveWagon;
        (_progressText.Value, _placesText.Value) =
            (_game.GetActiveWagonScorePercent().Percent(), "packing.places".Translate(wagon.Cargo.Count, wagon.Capacity));
        // The marks follow the best score, while the text and bar follow the present one. If a
        // wagon drops from 80 to 60 percent, the text shows 60 but the marks still get 80.
        _objectives.UpdateState(_game.GetActiveWagonHighestScorePercent());
        // Stops the previous tween, as two would write to the same slider. The new one starts from
        // the bar's present value, so the bar doesn't jump.
        _filling?.Kill();
        _filling = Tween.Value(_progressBar.Value, wagon.Score, FillTime, share => _progressBar.Value = share).Ease(Ease.QuadOut).On(this);
    }
}
