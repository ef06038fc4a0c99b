namespace Hollowmere.Minigames;

/// <summary>The tickets of a minigame: how many the player holds, and when the next one comes.</summary>
public sealed class TicketIndicator : RefreshingView
{
    [Wire] Image _iconImage = null!;
    [Wire] StylizedText _countText = null!, _countdownText = null!;
    [Wire] CountdownBehaviour _countdownToNext = null!;
    [Wire] SceneObject _fullHolder = null!;
    [Wire] Button _getMoreButton = null!;
    [Wire] Color _missingColor;

    int _articleId;

    public void Init(int articleId, int eventId)
    {
        _articleId = articleId;
        Context.Assets.LoadArticleSprite(_iconImage, articleId);
        _getMoreButton.SetOnClickListener(() => Context.ShowTicketShop(eventId));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<TicketEvents.OnTicketAdded>();
        RefreshOn<TicketEvents.OnTicketRemoved>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
    }

    protected override void Refresh()
    {
        var (tickets, now) = (Context.GetModel<ITicketModel>(), Context.ServerTime);
        if (!tickets.Exists(_articleId)) return;
        int count = tickets.GetCount(_articleId, now);
        _countText.Set($"{count}/{tickets.GetMaxCount(_articleId, now)}");
        _countText.Boostify(() => IsBoosted(BoostCategory.TicketGeneratingCapacity));
        if (count < 1) _countText.Set(_missingColor);
        ShowNext(tickets.NextIn(_articleId, now));
    }

    void ShowNext(TimeSpan? next)
    {
        (_countdownToNext.Object.Active, _fullHolder.Active) = (next != null, next == null);
        if (next is not { } time) return;
        _countdownToNext.Init(Context.ServerTime + time, "", "minigame.next_ticket".Translate());
        _countdownText.Boostify(() => IsBoosted(BoostCategory.TicketGeneratingTime));
        ScheduleOnce(Refresh, time.TotalSeconds + 1);
    }

    bool IsBoosted(string category) => Context.GetModel<IBoostModel>().IsBoosted(category, _articleId, Context.ServerTime);
}
