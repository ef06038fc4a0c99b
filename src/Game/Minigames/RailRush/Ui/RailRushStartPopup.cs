namespace Hollowmere.Minigames;

[PopupData(PopupIds.RailRushStart)]
public sealed record RailRushStartParameters;

/// <summary>Shows what can be won in the next run, and starts it.</summary>
public sealed class RailRushStartPopup : MerrowPopup<RailRushStartParameters>
{
    [Wire] Text _taskCountText = null!;
    [Wire] RewardView _guaranteedRewards = null!, _bonusRewards = null!;
    [Wire] BuyButtonBehaviour _playButton = null!;

    static IRailRushModel Model => Context.GetModel<IRailRushModel>();

    internal static void Play(int stageId)
    {
        Context.ProcessCommand(new StartRailRushInput(stageId));
        Context.ScreenNavigator.ToRailRush(stageId);
    }

    protected override void Init()
    {
        if (Context.Definitions.Find<RailRushStageDefinition>(Model.GetNextStageId()) is not { } stage)
        {
            CloseSelf();
            return;
        }
        _guaranteedRewards.Init(Context.GameModel.ScaleRewardByPlayerRegion(stage.Reward));
        _bonusRewards.Init(Context.GameModel.ScaleRewardByPlayerRegion(stage.BonusReward));
        _taskCountText.Value = RailRushStageSettings.Of(stage) is { } settings ? "rush.trains".Translate(settings.TotalTaskCount) : "?";
        _playButton.Init(() => Play(stage.Id));
        InitCooldown();
    }

    void InitCooldown()
    {
        var left = Model.CooldownEndsAt() - Context.ServerTime;
        _playButton.SetEnabled(left <= TimeSpan.Zero);
        if (left <= TimeSpan.Zero)
        {
            _playButton.SetContent("ADV016".Translate());
            return;
        }
        _playButton.SetContent(Model.CooldownEndsAt(), null);
        ScheduleOnce(InitCooldown, left);
    }
}

[PopupData(PopupIds.RailRushDebug)]
public sealed record RailRushDebugParameters;

/// <summary>Starts any stage by its number, for those who develop the game.</summary>
public sealed class RailRushDebugPopup : MerrowPopup<RailRushDebugParameters>
{
    [Wire] TextField _input = null!;
    [Wire] Button _button = null!;

    protected override void Init()
    {
        _input.Value = "1";
        _button.SetOnClickListener(() =>
        {
            if (int.TryParse(_input.Value, out int id) && Context.Definitions.Find<RailRushStageDefinition>(id) != null)
                RailRushStartPopup.Play(id);
        });
    }
}

/// <param name="OnClose">Receives whether the player gives up the run. It is not called if they only close the popup.</param>
[PopupData(PopupIds.RailRushConfirmation)]
public sealed record RailRushConfirmationParameters(Action<bool>? OnClose);

/// <summary>Asks for a confirmation before the player leaves a run.</summary>
public sealed class RailRushConfirmationPopup : MerrowPopup<RailRushConfirmationParameters>
{
    [Wire] Text _message = null!;
    [Wire] Button _confirmButton = null!, _cancelButton = null!;

    protected override void Init()
    {
        Ask();
        ScheduleEachSecond(Ask);
        _confirmButton.SetOnClickListener(() => Answer(true));
        _cancelButton.SetOnClickListener(() => Answer(false));
    }

    /// <summary>Fills in the question. It mentions the cooldown, which also follows a run that was given up.</summary>
    void Ask()
    {
        var rest = Context.GetModel<IRailRushModel>().CooldownEndsAt() - Context.ServerTime;
        _message.Value = rest > TimeSpan.Zero
            ? "rush.leave_rest".Translate(rest.FromNow())
            : "rush.leave".Translate();
    }

    void Answer(bool confirmed)
    {
        CloseSelf();
        Parameters.OnClose?.Invoke(confirmed);
    }
}
