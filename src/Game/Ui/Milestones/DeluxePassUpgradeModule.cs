namespace Hollowmere.Ui;

/// <summary>
/// Offers the deluxe tier until the track has ended: alone to players who have the pass, together with it to all others. A panel that can
/// be opened shows what it brings.
/// </summary>
public sealed class DeluxePassUpgradeModule : PassModule
{
    [Wire] Text _upgradeInfoText = null!;
    [Wire] RewardView _upgradeRewards = null!;
    [Wire] Flipper _showIcon = null!;
    [Wire] UiRect _upgradeHolder = null!;
    [Wire] Button _showButton = null!, _upgradeButton = null!;
    [Wire, Plays("Reset Show Hide")] MotionGraph _upgradeRivu = null!;

    bool _isShown;

    protected override void Refresh()
    {
        var offer = Parameters.HasEnded(Context.ServerTime) ? null : Premium.RewardPassOffer(Context);
        var (_, upgrade, both) = offer?.PacksFor(Premium, Context) ?? default;
        var pack = PassType switch { RewardPassType.Free => both, RewardPassType.Premium => upgrade, _ => null };
        _upgradeHolder.SetActive(pack != null);
        Turn(isShown: false, "Reset");
        if (pack == null) return;
        _upgradeInfoText.Value = pack.Definition.DescriptionLocaKey.Translate();
        _upgradeRewards.Init(pack.Definition.Reward);
        _showButton.SetOnClickListener(() => Turn(!_isShown, _isShown ? "Hide" : "Show"));
        _upgradeButton.SetOnClickListener(PassType == RewardPassType.Premium
            ? () => Context.Popups.Open(new DeluxePassUpgradeParameters(offer!, Premium))
            : () => Context.ScreenNavigator.ToPassOffer(Premium));
    }

    void Turn(bool isShown, string motion)
    {
        _isShown = isShown;
        _upgradeRivu.StopAndSendEvent(motion);
        _showIcon.FlipVertically(isShown);
    }
}
