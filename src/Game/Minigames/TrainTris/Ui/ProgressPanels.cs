namespace Hollowmere.Minigames;

/// <summary>The wagons of the train, each with the crates that it has won.</summary>
public sealed class TrainProgressPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _wagonProgressesParent = null!;
    [Wire] WagonProgress _wagonProgress = null!;

    readonly List<WagonProgress> _wagonProgresses = [];
    TrainTrisGameManager _game = null!;

    public void Init(TrainTrisGameManager game)
    {
        _game = game;
        Context.Pool.ReturnChildren(_wagonProgress, _wagonProgressesParent);
        _wagonProgresses.Clear();
        _wagonProgresses.AddRange(game.Wagons.Select(_ => Context.Pool.Retrieve(_wagonProgress, _wagonProgressesParent)!));
    }

    public void RefreshVisuals()
    {
        for (int i = 0; i < _wagonProgresses.Count; i++) _wagonProgresses[i].Show(_game, i, isActive: i == _game.ActiveWagonIndex);
    }
}

/// <summary>A wagon's number, and a star for each crate.</summary>
public sealed class WagonProgress : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!;
    [Wire] SceneObject _activeIndicator = null!;
    [Wire] UiRect _rewardsParent = null!;
    [Wire] Image _starPrefab = null!;
    [Wire] Color _unreached;

    public void Show(TrainTrisGameManager game, int wagonIndex, bool isActive)
    {
        (_nameText.Value, _activeIndicator.Active) = ("packing.wagon".Translate(wagonIndex + 1), isActive);
        Context.Pool.ReturnChildren(_starPrefab, _rewardsParent);
        foreach (var tier in game.TrainTris.Definition.WagonRewards)
        {
            var star = Context.Pool.Retrieve(_starPrefab, _rewardsParent)!;
            (star.Effect, star.Color) = game.Wagons[wagonIndex].HighestScorePercent >= tier.ScoreFrom
                ? (UiLook.Plain, Color.White)
                : (UiLook.Gray, _unreached);
        }
    }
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
    int _reached;

    public void Init(TrainTrisGameManager game)
    {
        (_game, _progressBar.Value) = (game, 0);
        _objectives.Clear();
        foreach (var tier in game.TrainTris.Definition.WagonRewards)
            _objectives.Add(tier.ScoreFrom / 100f).Init(tier.SpriteId, tier.ScoreFrom, tier.ScoreFrom.Percent(), "packing.crate_at");
    }

    public void RefreshVisuals()
    {
        var wagon = _game.ActiveWagon;
        int reached = _game.TrainTris.Definition.Reached(wagon.HighestScorePercent).Count();
        if (reached > _reached) Context.Sounds.PlayAudioClip("task_done");
        (_reached, _progressText.Value) = (reached, wagon.ScorePercent.Percent());
        _placesText.Value = "packing.places".Translate(wagon.Cargo.Count, wagon.Capacity);
        _objectives.UpdateState(wagon.HighestScorePercent);
        _filling?.Kill();
        _filling = Tween.Value(_progressBar.Value, wagon.Score, FillTime, share => _progressBar.Value = share).Ease(Ease.QuadOut).On(this);
    }
}
