using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <param name="EventId">Whose shop sells the helpers.</param>
/// <param name="Definition">The stage that is lost.</param>
/// <param name="OnClose">Hears which helper is to save it: 0 for none.</param>
[PopupData(PopupIds.AdventureFail)]
public sealed record RailBuilderFailParameters(int EventId, RailBuilderStageDefinition Definition, Action<int> OnClose);

/// <summary>Out of turns or out of time: the stage's first helper may save it.</summary>
public sealed class RailBuilderFailPopup : MerrowPopup<RailBuilderFailParameters>
{
    [Wire] Text _failText = null!, _descriptionText = null!;
    [Wire] ConsumableView _consumableView = null!;
    [Wire] SceneObject _contentHolder = null!;
    [Wire] ButtonBehaviour _useButton = null!, _declineButton = null!;

    int _selectedConsumableId;

    protected override void Init()
    {
        var stage = Parameters.Definition;
        _selectedConsumableId = 0;
        _failText.Value = (stage.IsTimed ? "ADV019" : "ADV020").Translate();
        _declineButton.Init(CloseSelf);
        _contentHolder.Active = _useButton.Object.Active = stage.AllowedConsumableIds.Count > 0;
        if (_contentHolder.Active) Offer(Context.Definitions.Get<ConsumableDefinition>(stage.AllowedConsumableIds[0]), stage.IsTimed);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose(_selectedConsumableId);
    }

    void Offer(ConsumableDefinition helper, bool isTimed)
    {
        bool owns = Context.GetModel<IConsumableModel>().ById(helper.Id) > 0;
        string key = owns ? isTimed ? "ADV022" : "ADV023" : isTimed ? "ADV024" : "ADV025";
        _consumableView.Init(helper.Id, Parameters.EventId, Init);
        _descriptionText.Value = key.Translate(helper.Value);
        _useButton.Init(owns ? () => Use(helper.Id) : () => Context.ShowConsumableShop(Parameters.EventId, Init));
        _useButton.SetContent((owns ? "ADV026" : "GUI1208").Translate());
    }

    void Use(int consumableId)
    {
        _selectedConsumableId = consumableId;
        CloseSelf();
    }
}
