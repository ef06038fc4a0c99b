/*
 * Turns an upgrade offer into cards: first one that unlocks a station, if the offer has one, then
 * one for each boost. A click on a card goes through Take, which runs the matching callback from
 * the parameters and closes the popup. The cards are pooled, so Init returns the old ones before
 * it retrieves others.
 */
namespace Hollowmere.Minigames;

[PopupData(PopupIds.RailRushUpgrade)]
public sealed record RailRushUpgradeParameters(
    RailRushUpgradeOffer Offer, Action<BoostChoiceData> OnBoostChosen, Action<int> OnUnlockStationChosen);

/// <summary>Offers the upgrades from which the player chooses one. The run is paused until then.</summary>
public sealed class RailRushUpgradePopup : MerrowPopup<RailRushUpgradeParameters>
{
    const string UnlockSpriteId = "railrush/rr_new_rail_upgrade";

    [Wire] BoostChoiceView _choicePrefab = null!;
    [Wire] UiRect _choiceParent = null!;
    [Wire] GroupOfItemsAnimComponent _cards = null!;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var (choices, stationId) = Parameters.Offer;
        Context.Pool.ReturnChildren(_choicePrefab, _choiceParent);
        // The station card appears only for a positive id; with 0 the offer consists of boosts
        // alone.
        if (stationId > 0)
        {
            AddCard().Init(
                UnlockSpriteId, "rush.unlock.name".Translate(), "+1", "rush.unlock.text".Translate(),
                () => Take(() => Parameters.OnUnlockStationChosen(stationId)));
        }
        foreach (var choice in choices) AddCard().Init(choice, () => Take(() => Parameters.OnBoostChosen(choice)));
        _cards.Play();
    }

    BoostChoiceView AddCard() => Context.Pool.Retrieve(_choicePrefab, _choiceParent)!;

    void Take(Action upgrade)
    {
        // The cards can still be clicked while the popup closes. This check keeps a second click
        // from taking another upgrade.
        if (State is PopupState.Closing or PopupState.Closed) return;
        upgrade();
        CloseSelf();
    }
}

/// <summary>One upgrade that can be chosen.</summary>
public sealed class BoostChoiceView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _descriptionText = null!, _valueText = null!;
    [Wire] Image _iconImage = null!;
    [Wire] Button _button = null!;

    public void Init(BoostChoiceData choice, Action onSelected)
    {
        var (boost, level) = choice;
        // Used both as the card's value and inside its description, so the two agree.
        string value = boost.Format(level);
        Init(boost.SpriteId, boost.NameLocaKey.Translate(), value,
            boost.DescriptionLocaKey.Translate(value, boost.Get(level).Usages), onSelected);
    }

    public void Init(string spriteId, string name, string value, string description, Action onSelected)
    {
        (_nameText.Value, _valueText.Value, _descriptionText.Value) = (name, value, description);
        Context.Assets.LoadSprite(_iconImage, spriteId);
        _button.SetOnClickListener(onSelected);
    }
}
