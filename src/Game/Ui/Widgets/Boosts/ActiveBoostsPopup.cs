/*
 * Lists boosts that are still running, one row each, and offers a button to the boost shop.
 * ShowBoosts fills the rows on opening and then schedules itself for each coming expiry, until no
 * boost is left and the popup closes. Each row fills itself from its BoostData in
 * ActiveBoostView.Init.
 */
namespace Hollowmere.Ui;

[PopupData(PopupIds.ActiveBoosts)]
public sealed record ActiveBoostsParameters(IReadOnlyList<BoostData> Boosts);

/// <summary>Lists the active boosts behind a boost indicator: what they do, and for how long.</summary>
public sealed class ActiveBoostsPopup : MerrowPopup<ActiveBoostsParameters>
{
    [Wire] UiRect _boostsParent = null!;
    [Wire] ActiveBoostView _boostPrefab = null!;
    [Wire] Button _redirectButton = null!;

    /// <summary>The feature that the boost shop needs.</summary>
    [Wire] string _featureId = "";

    /// <summary>
    /// Created on first use, because the wired fields it needs have no values yet during
    /// construction.
    /// </summary>
    LayoutAnimator<ActiveBoostView, BoostData> Boosts => field ??= new(_boostsParent, _boostPrefab);

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        ShowBoosts();
        _redirectButton.SetActive(Context.GetManager<BoostsPresenter>()!.CanOpenShop(_featureId));
        _redirectButton.SetOnClickListener(ToBoostShop);
    }

    protected override void OnClosed() => Boosts.RemoveAllInstances();

    /// <summary>Shows the boosts that are still active, and closes the popup when the last one has ended.</summary>
    void ShowBoosts()
    {
        // Filtered again on each run, since boosts can end while the popup is open.
        var running = Parameters.Boosts.Where(static boost => boost.IsRunning(Context.ServerTime)).ToList();
        Boosts.SetInstances(running);
        // The earliest expiry sets the next run: if it is 90 seconds away, the rows are rebuilt
        // after 91, when that boost no longer counts as running. If the earliest boost is endless,
        // nothing is scheduled.
        if (running.Count == 0) CloseAlone();
        else if (running.MinBy(static boost => boost.ExpiresAt) is { } first && !first.IsEndless(Context.ServerTime))
            ScheduleOnce(ShowBoosts, (first.ExpiresAt - Context.ServerTime).TotalSeconds + 1);
    }

    void ToBoostShop()
    {
        CloseSelf();
        Context.GetManager<BoostsPresenter>()!.OpenShop();
    }
}

/// <summary>Shows one active boost, here and in the boost shop.</summary>
public sealed class ActiveBoostView : OrvelKestraBehavior<PresentationContext>, ILayoutElementInitiator<BoostData>
{
    /// <summary>
    /// A text that is not wired is skipped in Init, and its value is not formatted either.
    /// </summary>
    [Wire] Text? _titleText, _descriptionText, _valueText;
    [Wire] Image? _view;
    [Wire] Image _icon = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    public void Init(BoostData boost)
    {
        _titleText?.Value = Context.AppendDebugId((boost.Definition.Presentation?.NameLocaKey).Translate(), boost.Id);
        _descriptionText?.Value = boost.Definition.Format(BoostDescriptionFormat.Long, Context);
        _valueText?.Value = boost.Definition.Format(BoostDescriptionFormat.ValueOnly, Context);
        Context.Assets.LoadSprite(_view, boost.Definition.Presentation?.ViewSpriteId);
        Context.Assets.LoadSprite(_icon, boost.Definition.Presentation?.SpriteId);
        _countdown.ShowTimeLeft(boost);
        // The panel is looked up at the click; without one above this row, the click does nothing.
        Get<Button>()?.SetOnClickListener(() => GetInParents<ActiveBoostsPanel>()?.OnBoostClicked(boost));
    }
}
