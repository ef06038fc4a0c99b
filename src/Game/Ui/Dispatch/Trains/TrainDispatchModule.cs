using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Models;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Sends the train: the first click chooses it, the second one lets it go.</summary>
public sealed class TrainDispatchModule : DispatchableTrainModule
{
    [Wire] Text _powerText = null!;
    [Wire] ButtonBehaviour _dispatchButton = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;

    /// <summary>Says that the train would leave half empty.</summary>
    [Wire] UiRect _capacityHolder = null!;

    bool _isChosen;

    protected override void OnInit()
    {
        SetChosen(false);
        Rivu.Listen("OnConfirmed", Dispatch, alone: true);
        _powerText.Value = $"{Capacity}";
        _confirmButton.Init(Confirm);
        _dispatchButton.SetActive(Data.IsDispatchable);
        _dispatchButton.Init(Choose, Choose);
        _dispatchButton.SetEnabled(GetError() == TrainDispatchError.None);
        RegisterEvent<TrainPresentationEvents.OnTrainSelected>(OnTrainSelected);
    }

    protected override void OnReturnToPool() => UnregisterEvent<TrainPresentationEvents.OnTrainSelected>(OnTrainSelected);

    void Choose()
    {
        var error = GetError();
        if (error == TrainDispatchError.NotEnoughArticles) FloatingNotificationTextProvider.ShowText("GUI051".Translate());
        if (error != TrainDispatchError.None)
        {
            Rivu.StopAndSendEvent("Error");
            return;
        }
        SetChosen(true);
        Rivu.StopAndSendEvent("Select");
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
        TriggerEventAsync(new TrainPresentationEvents.OnTrainSelected(Train.InstanceId));
    }

    void Confirm()
    {
        SetChosen(false);
        Rivu.StopAndSendEvent("Confirm");
        Context.Sounds.PlayAudioClip(GenericAudioClip.click);
    }

    void Dispatch()
    {
        Rivu.StopAndSendEvent("Show");
        if (Data.TrainData == null) return;
        if (TripTarget is JobData job)
            Context.ProcessCommand(new DispatchTrainToJobInput(job.UniqueId, Train.InstanceId, job.JobLocationId, new Article(job.ArticleId, ArticleAmount)));
        else if (TripTarget is DestinationData destination)
            Context.ProcessCommand(new DispatchTrainToDestinationInput(Train.InstanceId, destination.Definition.Id));
    }

    /// <summary>Only one train waits for the second click.</summary>
    void OnTrainSelected(TrainPresentationEvents.OnTrainSelected e)
    {
        if (!_isChosen || e.TrainId == Train.InstanceId) return;
        SetChosen(false);
        Rivu.StopAndSendEvent("Deselect");
    }

    TrainDispatchError GetError() => TrainModel.GetTripTargetDispatchErrorState(Context.ServerTime, TripTarget);

    void SetChosen(bool isChosen)
    {
        _isChosen = isChosen;
        _confirmButton.SetActive(isChosen);
        _capacityHolder.SetActive(isChosen && TripTarget is JobData job && !IsFullyLoadable && ArticleAmount < job.GetRemainingAmount());
    }
}
