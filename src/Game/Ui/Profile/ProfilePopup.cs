namespace Hollowmere.Ui;

public static class ProfileTabs
{
    public const string Info = "profile_info", Rank = "profile_rank", Achievements = "achievements";

    /// <summary>Returns the page that has news for the player; null stands for the first page.</summary>
    public static string? FindNews(GameNotifications notifications) =>
        notifications[Notification.CollectableAchievements] > 0 ? Achievements
        : notifications[Notification.ClaimableRank] > 0 ? Rank : null;
}

/// <param name="Player">Whose profile is shown.</param>
/// <param name="TabId">The page to show; null for the first one.</param>
[PopupData(PopupIds.Profile)]
public sealed record ProfileParameters(PlayerData Player, string? TabId = null);

/// <summary>A player's profile. In their own profile, players also see the rank of their company and their achievements.</summary>
public sealed class ProfilePopup : TabbedPopup<ProfileParameters>
{
    /// <summary>The row of page buttons. It is hidden for other players, who have only one page.</summary>
    [Wire] UiRect _pagesRow = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        ShowBoostIndicator(new BoostTarget(BoostCategory.SkipAd));
        Init(CurrentTab ?? Parameters.TabId);
        _pagesRow.SetActive(Buttons.Count(static button => button.Object.Active) > 1);
    }

    protected override void InitTab(PopupTab tab) => ((ProfileTab)tab).Init(Parameters.Player);

    protected override void OnClose()
    {
        base.OnClose();
        HideBoostIndicator();
    }
}

/// <summary>A page of a profile.</summary>
public abstract class ProfileTab : PopupTab
{
    protected PlayerData Player { get; private set; } = null!;
    protected bool IsLocalPlayer => Player == LocalPlayer.GetPlayer() || LocalPlayer.IsLocal(Player.StorageId);
    protected IPlayerModel LocalPlayer => Context.GetModel<IPlayerModel>();

    public void Init(PlayerData player) => Player = player;
}
