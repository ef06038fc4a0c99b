namespace Hollowmere.Ui;

/// <summary>A train that the player has won: how rare it is, how strong, and how strong it can become.</summary>
public sealed class TrainPrizeView : ItemView
{
    [Wire] FourwayGradient _rarityGradient = null!;
    [Wire] Text _kindText = null!;
    [Wire] Text _powerText = null!;
    [Wire] UiRect _newPanel = null!;

    /// <summary>Shows a train that the player already has.</summary>
    public void Init(TrainData train)
    {
        Init(ContainerPrizes.TrainItem(train.Definition.Id));
        ShowPower(Context.GetModel<ITrainModel>().StatCalculator.GetBoostedPower(train), train.Definition.MaxPower());
        _newPanel.SetActive(train.IsNew);
    }

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        _newPanel.SetActive(false);
        if (!item.TryGetTrain(Context, out var train)) return;
        (int power, int maxPower) = TrainExtensions.GetPower(null, train!, Context.Definitions);
        _rarityGradient.SetColors(train!.Rarity.BackgroundGradient);
        _kindText.Value = train.GetKindText();
        ShowPower(power, maxPower);
    }

    void ShowPower(int power, int maxPower) => _powerText.Value = "reward.power".Translate(power, maxPower);
}
