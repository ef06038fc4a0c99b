using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <param name="EventId">Whose shop sells the helpers.</param>
/// <param name="Definition">The stage that is lost.</param>
/// <param name="OnClose">Hears which helper is to save it: 0 for none.</param>
[PopupData(PopupIds.AdventureFail)]
public sealed record RailBuilderFailParameters(int EventId, RailBuilderStageDefinition Definition, Action<int> OnClose);

/// <summary>Out of turns or out of time: a helper may save the stage.</summary>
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
        (_selectedConsumableId, _isForSale) = (0, Context.GameModel.IsPlayed(Parameters.EventId));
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

    /// <summary>Its helpers are sold until it ends, which may happen before this question.</summary>
    void FollowEvent()
    {
        if (_isForSale && !Context.GameModel.IsPlayed(Parameters.EventId)) Init();
    }

    bool Owns(ConsumableDefinition helper) => Context.GetModel<IConsumableModel>().ById(helper.Id) > 0;

    /// <summary>
    /// The stage's first. Who has none of it may have one that lays the whole track: the shop to which this leads sells that too.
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
