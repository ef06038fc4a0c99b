using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <param name="EventId">The event whose shop sells the helpers.</param>
/// <param name="RailBuilder">Contains the price of a stage.</param>
/// <param name="Stage">The stage that is about to be played.</param>
/// <param name="OnClose">Receives whether the player starts the stage.</param>
[PopupData(PopupIds.AdventureStart)]
public sealed record RailBuilderStartParameters(
    int EventId, RailBuilderDefinition RailBuilder, RailBuilderStageDefinition Stage, Action<bool> OnClose);

/// <summary>Introduces a stage: how many turns or seconds it allows, and which helpers.</summary>
public sealed class RailBuilderStartPopup : MerrowPopup<RailBuilderStartParameters>
{
    [Wire] Text _ribbonText = null!, _objectiveText = null!, _objectiveCategoryText = null!;
    [Wire] SceneObject _ribbonHolder = null!;
    [Wire] Image _categoryImage = null!;
    [Wire] RailBuilderScreenSettings _settings = null!;
    [Wire] UiRect _consumablesParent = null!;
    [Wire] ConsumableView _consumablePrefab = null!;
    [Wire] TicketIndicator _ticketIndicator = null!;
    [Wire] ButtonBehaviour _startButton = null!;

    bool _confirmed;

    protected override void Init()
    {
        var stage = Parameters.Stage;
        _confirmed = false;
        _categoryImage.Sprite = stage.IsTimed ? _settings.TimeSprite : _settings.TurnsSprite;
        _objectiveCategoryText.Value = (stage.IsTimed ? "ADV014" : "ADV013").Translate();
        _objectiveText.Value = $"{stage.RewardTargetThreshold}";
        _ribbonHolder.Active = !string.IsNullOrEmpty(stage.RibbonLocaKey);
        if (_ribbonHolder.Active) _ribbonText.Value = stage.RibbonLocaKey.Translate();
        Context.Pool.ReturnChildren(_consumablePrefab, _consumablesParent);
        foreach (int id in stage.AllowedConsumableIds)
            Context.Pool.Retrieve(_consumablePrefab, _consumablesParent)!.Init(id, Parameters.EventId);
        _ticketIndicator.Init(Parameters.RailBuilder.Price.Id, Parameters.EventId);
        _startButton.Init(OnStartClicked).SetPlayFor(Parameters.RailBuilder.Price);
        CloseWithEvent(Parameters.EventId);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose(_confirmed);
    }

    void OnStartClicked()
    {
        _confirmed = true;
        CloseSelf();
    }
}
