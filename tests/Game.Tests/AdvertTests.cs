using Corvane.Common.Ads;

namespace Hollowmere.GameTests;

/// <summary>Tests adverts. The class is the advert network itself, since the game's own one never fails.</summary>
public sealed class AdvertTests : IDisposable, IAdNetwork, IAdFormat, IAdData
{
    readonly ContentFolder _content = new();
    readonly List<bool> _rewards = [], _hands = [];
    readonly AppLovinAdManager _ads;
    int _loads;

    public AdvertTests()
    {
        var player = new AdsConfiguration.Builder("1")
            .WithTimeoutDuration(TimeSpan.FromSeconds(0.1)).WithUserInteractionCallback(_hands.Add).Build();
        _ads = new(player, new() { RewardedAdUnits = [new() { Id = "unit" }] }, this);
        _ads.Init();
    }

    public IAdListener? Listener { get; set; }
    bool IAdNetwork.ShowsVideos => true;
    IAdFormat IAdNetwork.Rewarded => this;
    IAdFormat IAdNetwork.Interstitial => this;
    string IAdData.Placement => "test";

    public void Dispose() => _content.Dispose();

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void A_video_is_answered_once_and_pays_only_when_it_was_watched(bool isWatched, bool closesInTime)
    {
        _ads.ShowRewardedVideo(this, (rewarded, _, _) => _rewards.Add(rewarded));
        if (isWatched) Listener!.OnReceivedReward();
        if (!closesInTime) Until(() => _rewards.Count > 0);
        Listener!.OnHidden();
        _content.Game.Run(1);
        Assert.Equal([isWatched], _rewards);
        Assert.Equal([false, true], _hands);
    }

    [Fact]
    public void A_network_without_adverts_is_asked_ever_more_rarely()
    {
        foreach (int pause in (int[])[2, 4])
        {
            var (before, start) = (_loads, Clock.Real);
            Listener!.OnLoadFailed(new(204, "No fill"));
            Until(() => _loads > before);
            Assert.True(Clock.Real - start >= pause);
        }
    }

    void Until(Func<bool> ready)
    {
        for (double end = Clock.Real + 30; !ready(); _content.Game.Run(1 / 60f)) Assert.True(Clock.Real < end, "In vain.");
    }

    void IAdNetwork.Initialize(AppLovinConfiguration settings, AdsConfiguration player, Action initialized) => initialized();
    void IAdNetwork.ShowDebugger() { }
    bool IAdFormat.IsReady(string adUnitId) => true;
    void IAdFormat.Load(string adUnitId) => _loads++;
    void IAdFormat.Show(string adUnitId, string? placement) => Listener!.OnDisplayed();
    bool IAdData.RewardWhenFailed(AdFailReason failReason) => false;
}
