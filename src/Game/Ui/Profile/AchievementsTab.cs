namespace Hollowmere.Ui;

/// <summary>Lists the player's achievements. Those with the most progress come first, completed ones last.</summary>
public sealed class AchievementsTab : ProfileTab
{
    [Wire] DynamicVirtualLayout<AchievementData> _layout = new();

    IEnumerable<AchievementData> Visible => Context.GetModel<IAchievementModel>().GetVisibleAchievements(LocalPlayer.Level);

    public override bool HasContent() => IsLocalPlayer && Context.HasFeature(Feature.Achievements) && Visible.Any();
    public override string GetHeaderText() => "GUI233".Translate();

    protected override void OnShow()
    {
        _layout.Init(Context.Pool, equalityComparer: ReferenceEqualityComparer.Instance);
        _layout.Set(Visible);
    }

    protected override void OnClose() => _layout.Clear();
}
