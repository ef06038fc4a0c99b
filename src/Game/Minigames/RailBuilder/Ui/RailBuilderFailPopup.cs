using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <param name="EventId">The event whose shop sells the helpers.</param>
/// <param name="Definition">The stage that is lost.</param>
/// <param name="OnClose">Receives the id of the helper that is to save the stage, or 0 for none.</param>
[PopupData(PopupIds.AdventureFail)]
public sealed record RailBuilderFailParameters(int EventId, RailBuilderStageDefinition Definition, Action<int> OnClose);

/// <summary>Tells the player that the turns or the time have run out, and offers a helper that can save the stage.</summary>
public sealed class RailBuilderFailPopup : MerrowPopup<RailBuilderFailParameters>
{
    [Wire] Text _failText = null!, _descriptionText = null!;
    [Wire] ConsumableView _consumableView = null!;
    [Wire] SceneObject _contentHolder = null!, _overText = null!;
    [Wire] ButtonBehaviour _useButton = null!, _declineButton = null!;

    int _selectedConsumableId;
    bool _isForSale;

    protected override void Init()
    {
        var stage = Parameters.Definition;
        (_selectedConsumableId, _isForSale) = (0, Context.GameModel.IsPlayable(Parameters.EventId));
        _failText.Value = (stage.IsTimed ? "ADV019" : "ADV020").Translate();
        _declineButton.Init(CloseSelf);
        var helper = stage.AllowedConsumableIds.Count > 0 ? FindHelper(stage) : null;
        _overText.Active = helper != null && !Owns(helper) && !_isForSale;
        _contentHolder.Active = _useButton.Object.Active = helper != null && !_overText.Active;
        if (_contentHolder.Active) Offer(helper!, stage.IsTimed);
        ScheduleEachSecond(FollowEvent);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose(_selectedConsumableId);
    }

    /// <summary>Updates the popup when the event has ended, since its helpers are sold only until then.</summary>
    void FollowEvent()
    {
        if (_isForSale && !Context.GameModel.IsPlayable(Parameters.EventId)) Init();
    }

    bool Owns(ConsumableDefinition helper) => Context.GetModel<IConsumableModel>().ById(helper.Id) > 0;

    /// <summary>
    /// Returns the helper to offer. This is the first one that the stage allows, unless the player lacks it but has one that lays the whole
    /// track. The shop behind this popup sells both.
    /// </summary>
    ConsumableDefinition FindHelper(RailBuilderStageDefinition stage)
    {
        var helpers = stage.AllowedConsumableIds.Select(Context.Definitions.Get<ConsumableDefinition>).ToList();
        return helpers.Find(helper => Owns(helper) && (helper == helpers[0] || LaysAll(helper))) ?? helpers[0];
    }

    void Offer(ConsumableDefinition helper, bool isTimed)
    {
        bool owns = Owns(helper);
        string key = owns ? isTimed ? "ADV022" : "ADV023" : isTimed ? "ADV024" : "ADV025";
        _consumableView.Init(helper.Id, Parameters.EventId, Init);
        _descriptionText.Value = LaysAll(helper) ? helper.DescriptionLocaKey.Translate() : key.Translate(helper.Value);
        _useButton.Init(owns ? () => Use(helper.Id) : () => Context.ShowConsumableShop(Parameters.EventId, Init));
        _useButton.SetContent((owns ? "ADV026" : "GUI1208").Translate());
    }

    static bool LaysAll(ConsumableDefinition helper) => helper.Category == AdventureConsumableCategory.AutoSolve;

    void Use(int consumableId)
    {
        _selectedConsumableId = consumableId;
        CloseSelf();
    }
}
