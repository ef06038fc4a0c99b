namespace Hollowmere.Ui;

/// <summary>The marker over a train that waits to be unloaded. It shows what the train brings.</summary>
public sealed class TrainUnloadMarker : ClickableMarker
{
    [Wire] Image _icon = null!;
    [Wire] Text _articleAmount = null!;
    [Wire] UiRect _amountLabel = null!;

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
        _amountLabel.SetActive(cargo.Id != Articles.Gift);
        _articleAmount.Value = $"+{cargo.Amount:N0}";
    }

    void OnTrainUnloaded(TrainEvents.OnTrainUnloaded e)
    {
        if (e.TrainId == _data?.Train.InstanceId && Context.GetModel<ITrainModel>().GetCargo(e.TrainId) is { Amount: > 0 } rest) Show(rest);
    }
}
