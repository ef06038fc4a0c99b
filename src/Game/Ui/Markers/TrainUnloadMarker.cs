namespace Hollowmere.Ui;

/// <summary>The marker over a train that waits to be unloaded. It shows what the train brings.</summary>
public sealed class TrainUnloadMarker : ClickableMarker
{
    [Wire] Image _icon = null!;
    [Wire] Text _articleAmount = null!;

    WorldTrainData? _data;

    public void Init(WorldTrainData data, Action onClick)
    {
        _data = data;
        SetAction(onClick);
        Show(data.Cargo);
    }

    protected override void WhenEnabled() => RegisterEvent<TrainEvents.OnTrainUnloaded>(OnTrainUnloaded);

    void Show(Article cargo)
    {
        Context.Assets.LoadArticleSprite(_icon, cargo);
        _articleAmount.Value = cargo.Id == Articles.Gift ? "" : $"+{cargo.Amount:N0}";
    }

    void OnTrainUnloaded(TrainEvents.OnTrainUnloaded e)
    {
        if (e.TrainId == _data?.Train.InstanceId && Context.GetModel<ITrainModel>().GetCargo(e.TrainId) is { Amount: > 0 } rest) Show(rest);
    }
}
