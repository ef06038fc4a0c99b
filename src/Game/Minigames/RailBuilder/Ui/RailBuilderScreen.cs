using Hollowmere.Models.RailBuilder;

using static Hollowmere.Minigames.RailBuilderScreenEvents;

namespace Hollowmere.Minigames;

/// <summary>One stage of the rail builder, from its start to its reward and back to the event.</summary>
public sealed class RailBuilderScreen : MinigameScreen
{
    const int CountdownFrom = 3;
    const float IntroTime = 1;

    [Wire] RailBuilderObjectiveView _objectiveView = null!;
    [Wire] RailBuilderConsumablesView _consumablesView = null!;
    [Wire] Text _stageText = null!, _batchText = null!;
    [Wire] SceneObject _hud = null!;

    RailBuilderScreenParameters _parameters = null!;
    RailBuilderData _railBuilder = null!;
    RailBuilderStageDefinition _stage = null!;
    RailBuilderGridView _board = null!;

    /// <summary>The reward of the stage, once it is won.</summary>
    RewardClaimParameters? _prize;

    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        if (!TrySelectStage(parameters as RailBuilderScreenParameters))
        {
            OnLoadFailed();
            return;
        }
        ScreenPartFader.Show(_hud, true);
        _stageText.Value = $"{_railBuilder.Batch.CurrentStageOrdering}";
        _batchText.Value = "builder.stage".Translate(_railBuilder.Batch.CurrentStageOrdering, _railBuilder.Batch.Stages.Count);
        _objectiveView.Init(_stage);
        _consumablesView.Init(_parameters.EventId, _stage, Consume, IsUseful);
        if (_stage.IsTimed || !string.IsNullOrEmpty(_stage.RibbonLocaKey)) ScheduleOnce(Announce, IntroTime);
        else StartStage();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<OnAdventureFinished>(OnFinished);
        RegisterEvent<OnAdventureFinishAnimated>(OnTrainArrived);
    }

    /// <summary>Asks for a confirmation if the stage has begun, because its ticket is already used up.</summary>
    protected override void OnCloseClicked()
    {
        if (!_objectiveView.IsRunning) Close();
        else Context.Popups.Open(
            new CloseConfirmationParameters("builder.leave".Translate(), "ADV149".Translate(), "minigame.play_on".Translate(), Close)
            {
                Picture = "header/track-meadow",
            });
    }

    bool TrySelectStage(RailBuilderScreenParameters? parameters)
    {
        if (parameters == null || Context.GetModel<IRailBuilderModel>().ById(parameters.RailBuilderId) is not { } railBuilder) return false;
        if (Context.Screens.GetSpecificScreen<RailBuilderWorldScreen>()?.Prepare() is not { } board) return false;
        (_parameters, _railBuilder, _board) = (parameters, railBuilder, board);
        _stage = Context.Definitions.Get<RailBuilderStageDefinition>(railBuilder.Batch.CurrentStageDefinitionId);
        return board.SelectStage(_stage);
    }

    /// <summary>
    /// Opens a popup that introduces the stage, if the stage has a ribbon. There, the player can still go back without losing the ticket.
    /// Otherwise the stage is timed, and goes straight to its countdown.
    /// </summary>
    void Announce()
    {
        if (HasLeft) return;
        if (string.IsNullOrEmpty(_stage.RibbonLocaKey)) OnAdventureStartClosed(true);
        else Context.Popups.Open(
            new RailBuilderStartParameters(_parameters.EventId, _railBuilder.Definition, _stage, OnAdventureStartClosed));
    }

    void OnAdventureStartClosed(bool confirmed)
    {
        if (!confirmed) Close();
        else if (_stage.IsTimed) Context.Popups.Open(new CountdownParameters(CountdownFrom, StartStage));
        else StartStage();
    }

    void StartStage()
    {
        Context.ProcessCommand(new RailBuilderStageStartInput(_railBuilder.DefinitionId, _railBuilder.Batch.CurrentStageOrdering));
        _objectiveView.Play();
        _board.StartStage();
    }

    void Consume(int consumableId) => Context.ProcessCommand(new ConsumeConsumableInput(consumableId));

    /// <summary>Whether a helper would change anything now. If not, the player is told so, instead of using or buying one in vain.</summary>
    bool IsUseful(int consumableId)
    {
        if (!_objectiveView.IsRunning) return false;
        bool isUseful = _board.IsUseful(Context.Definitions.Get<ConsumableDefinition>(consumableId));
        if (!isUseful) Context.Notifications.ShowTranslated("builder.laid");
        return isUseful;
    }

    void OnFinished(OnAdventureFinished e)
    {
        if (e.Success)
        {
            ScreenPartFader.Show(_hud, CanLeave = false);
            _prize = null;
            ScheduleOnNextTick(() => (_prize ??= MakePrize()).ClaimAtOnce(Context));     // the last turn is only counted in the next tick
            return;
        }
        _board.IsPlayable = false;
        Run(Lose());
    }

    /// <summary>Tells the player that the stage is lost, after the last piece has finished turning.</summary>
    IEnumerator<Wait> Lose()
    {
        yield return Wait.Seconds(RailBuilderTileView.TurnTime);
        if (HasLeft) yield break;
        Context.Sounds.PlayAudioClip("minigame_lost");
        Context.Popups.CloseAll(instant: false);                         // the time can run out while a question or the shop is open
        Context.Popups.Open(new RailBuilderFailParameters(_parameters.EventId, _stage, consumableId =>
        {
            _board.IsPlayable = consumableId != 0;
            if (consumableId == 0) Close();
            else Context.ProcessCommand(new ConsumeConsumableInput(consumableId));
        }));
    }

    void OnTrainArrived(OnAdventureFinishAnimated e)
    {
        Context.Sounds.PlayAudioClip("minigame_won");
        Context.Popups.Open(_prize ??= MakePrize());
    }

    RewardClaimParameters MakePrize()
    {
        var (id, score) = (_railBuilder.DefinitionId, _objectiveView.GetScore());
        var reward = WhatStays(RailBuilderReward.ByRemaining(Context.GameModel, _stage, score));
        var extra = WhatStays(Context.GameModel.ScaleRewardByPlayerRegion(_stage.VideoAdReward));
        return new("ADV030".Translate(), reward, extra, _railBuilder.Definition.VideoRewardId)
        {
            Result = (_stage.IsTimed ? "builder.result.seconds" : "builder.result.turns").Translate(score),
            Claim = () => Context.ProcessCommand(new RailBuilderStageFinishInput(id, score)),
            ClaimForVideo = () => Context.ProcessCommand(new RailBuilderStageFinishWithVideoRewardInput(id, score)),
            Leave = ReturnFromStage,
        };
    }

    /// <summary>
    /// Removes the articles that the warehouse no longer keeps: their event may have ended long before the player wins the stage.
    /// </summary>
    Reward WhatStays(Reward won) =>
        new(won.Where(item => item.Id != ItemCategory.Article || Context.GetModel<IWarehouseModel>().Keeps(item.Value)));

    void ReturnFromStage()
    {
        _parameters.StageSuccessful?.Invoke();
        Close();
    }

    void Close()
    {
        _objectiveView.Close();
        Leave(TryReturnToEvent);
    }

    void TryReturnToEvent()
    {
        if (Context.GetModel<IEventModel>().IsValid(_parameters.EventId))
            Context.ScreenNavigator.NavigateToEvent(_parameters.EventId, RailBuilderProgressionTab.Id, closeAll: false);
    }
}
