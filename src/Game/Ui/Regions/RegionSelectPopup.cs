using Hollowmere.Models.Player;
using Hollowmere.Models.Regions;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>All regions along the line: those that the player can travel to, then those that wait for his level.</summary>
public sealed class RegionSelectPopup : MerrowPopup<RegionSelectParameters>
{
    const RegionPresenter.Filter Listed = RegionPresenter.Filter.StartedSeason | RegionPresenter.Filter.IgnoreStation;

    /// <summary>By the content category of a region.</summary>
    [Wire] PrefabProvider<RegionCard> _cardsProvider = new();
    [Wire] UiRect _cardsParent = null!;
    [Wire] ScrollView _scrollView = null!;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";

    protected override void Init()
    {
        var player = Context.GetModel<IPlayerModel>();
        using var loan = ListPool<RegionDefinition>.Get(out var regions);
        Context.GetManager<RegionPresenter>()!.GetRegions(regions, Listed, Context.Settings.LockedRegionVisitMode ? int.MaxValue : player.MaxLevel);
        regions.Sort(new RegionComparer(player.Level));
        _cardsProvider.ReturnChildren(_cardsParent, Context);
        foreach (var region in regions) AddCard(region, isHome: region == player.Region);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.GameNotifications.MarkAsSeen(Notification.NewRegion);
    }

    void AddCard(RegionDefinition region, bool isHome)
    {
        if (Context.Pool.Retrieve(_cardsProvider.GetPrefab($"{region.ContentCategoryId}"), _cardsParent) is not { } card) return;
        card.Init(region);
        if (!isHome) return;
        Layout.Rebuild(_cardsParent);
        _scrollView.Reveal(card.Object.Rect!);
    }
}
