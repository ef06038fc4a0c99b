using Hollowmere.Models.RailBuilder;

using static Hollowmere.Minigames.RailBuilderScreenEvents;

namespace Hollowmere.Minigames;

/// <summary>
/// Shows the turns or seconds that are left, and which bonuses the player would win with them. Raises an event when none are left.
/// </summary>
public sealed class RailBuilderObjectiveView : OrvelKestraBehavior<PresentationContext>
{
    const int LastSeconds = 5;

    [Wire] Text _objectiveText = null!, _unitText = null!;
    [Wire] Image _categoryImage = null!;
    [Wire] RailBuilderScreenSettings _settings = null!;
    [Wire] VerticalGradient _progressFill = null!;
    [Wire] ProgressBarFillAmountComponent _progress = null!;
    [Wire] CrossFader _progressBefore = null!;
    [Wire] AdventureBonusesView _bonuses = null!;
    [Wire, Plays("Pulse")] MotionGraph _rivu = null!;

    /// <summary>The event handlers of the running stage. They also work while a popup hides the panels.</summary>
    readonly Cleanup _stage = new();

    RailBuilderStageDefinition _definition = null!;
    float _remaining;
    int _shown;

    /// <summary>
    /// Whether turns or seconds are counted: from the start until the stage is won or lost, and again after a helper has saved it.
    /// </summary>
    public bool IsRunning { get; private set; }

    public void Init(RailBuilderStageDefinition definition)
    {
        (_definition, _remaining, _shown) = (definition, definition.RewardTargetThreshold, -1);
        _categoryImage.Sprite = definition.IsTimed ? _settings.TimeSprite : _settings.TurnsSprite;
        _bonuses.Init(definition.RewardTargetThreshold,
            definition.Bonuses.Select(static bonus => new BonusRewardItem(bonus.Threshold, bonus.Reward[0])));
        UpdateVisuals();
    }

    public void Play()
    {
        IsRunning = true;
        _stage.Register<OnTurnTaken>(Context, UseTurn);
        _stage.Register<OnAdventureFinished>(Context, OnFinished);
        _stage.Register<ConsumableEvents.OnConsumableUsed>(Context, OnConsumableUsed);
    }

    public void Close()
    {
        IsRunning = false;
        _stage.End();
    }

    public int GetScore() => (int)MathF.Ceiling(_remaining);

    /// <summary>
    /// Counts the time, even while a question or the shop is open: half of the board is still visible behind them, so players could
    /// open them to gain time for thinking.
    /// </summary>
    protected override void EveryFrame()
    {
        if (IsRunning && _definition.IsTimed) Spend(Clock.Delta);
    }

    /// <summary>Counts a turn. The one that completes the track counts too, but the stage is already won by then.</summary>
    void UseTurn(OnTurnTaken e)
    {
        if (!_definition.IsTimed) Spend(1);
    }

    void Spend(float amount)
    {
        _remaining = MathF.Max(0, _remaining - amount);
        UpdateVisuals();
        if (_remaining > 0 || !IsRunning) return;
        IsRunning = false;
        TriggerEventAsync(new OnAdventureFinished(Success: false));
    }

    void OnFinished(OnAdventureFinished e) => IsRunning = false;

    void OnConsumableUsed(ConsumableEvents.OnConsumableUsed e)
    {
        var helper = Context.Definitions.Get<ConsumableDefinition>(e.Id);
        if (helper.Category != (_definition.IsTimed ? AdventureConsumableCategory.MoreTime : AdventureConsumableCategory.MoreTurns)) return;
        (_remaining, IsRunning) = (_remaining + helper.Value, true);
        UpdateVisuals();
    }

    void UpdateVisuals()
    {
        float share = _remaining / _definition.RewardTargetThreshold;
        if (GetScore() == _shown) return;
        _objectiveText.Value = $"{_shown = GetScore()}";
        _unitText.Value = (_definition.IsTimed ? "builder.seconds_left" : "builder.turns_left").Translate(_shown);
        _progress.SetProgress(_shown, _definition.RewardTargetThreshold);
        var colors = _settings.GradientByProgress(share);
        if (colors.From != _progressFill.TopColor) _progressBefore.Take(_progress.Get<CanvasGroup>()!);
        _progressFill.SetColors(colors.From, colors.To);
        _bonuses.UpdateState(_shown);
        if (IsRunning && _definition.IsTimed && _shown <= LastSeconds) Context.Sounds.PlayAudioClip("countdown");
        _rivu.Send("Pulse");
    }
}
