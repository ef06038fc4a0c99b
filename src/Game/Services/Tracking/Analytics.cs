/*
 * Turns typed calls into named events with a dictionary of parameters. Each method of Analytics
 * names its event and parameters and passes them to Send, which drops the null ones and hands the
 * rest to the platform's IAnalyticsService. Without a service, as in DummyAnalytics, nothing is
 * sent.
 */
namespace Hollowmere.Services;

/// <summary>The analytics service of a platform. Values are texts or numbers.</summary>
public interface IAnalyticsService
{
    /// <summary>
    /// Analytics passes whole numbers as long, ad revenue as double, and no nulls. The dictionary
    /// is empty for events such as tutorial_begin.
    /// </summary>
    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
}

/// <summary>The few events that are predefined in such services.</summary>
public interface IAnalytics
{
    /// <summary>
    /// The instance name ends up as the ad_format parameter, and missing revenue becomes 0.
    /// Analytics doesn't declare this overload, so it can be called only through IAnalytics.
    /// </summary>
    void SendIronSourceAdImpression(string adNetwork, string adUnit, string instanceName, double? revenue = null) =>
        SendAdImpression("ironSource", adNetwork, adUnit, instanceName, revenue);

    /// <summary>For platforms that don't name a currency. They report their revenue in US dollars.</summary>
    void SendAdImpression(string platform, string adNetwork, string adUnit, string instanceName, double? revenue = null) =>
        SendAdImpression(platform, adNetwork, adUnit, instanceName, "USD", revenue ?? 0);

    void SendAdImpression(string platform, string adSource, string adUnit, string adFormat, string currency, double value);
    void SendScreenView(string screenName, string? screenClass);
    void SendEarnVirtualCurrency(string? virtualCurrencyName, int value);
    void SendSpendVirtualCurrency(int value, string virtualCurrencyName, string? itemName);
    void SendTutorialBegin();
    void SendTutorialComplete();
    void SendLevelUp(int level, string? character);

    /// <summary>Does nothing: the service isn't told of achievements.</summary>
    void SendUnlockAchievement(string achievementId) { }

    void SendOutOfEnergy();
    void SendQuestComplete(string questId);
    void SendAbTest(string name, int group);
}

/// <summary>Sends events to the service. Parameters without a value are left out.</summary>
public class Analytics(IAnalyticsService? service) : IAnalytics
{
    public void SendAdImpression(string platform, string adSource, string adUnit, string adFormat, string currency, double value)
    {
        // The same parameters go out under two event names, so one impression makes two events. A
        // value of 0 is sent too.
        foreach (string name in (string[])["ad_impression", "custom_ad_impression"])
            Send(name, ("ad_platform", platform), ("ad_source", adSource), ("ad_unit_name", adUnit), ("ad_format", adFormat),
                ("currency", currency), ("value", value));
    }

    public void SendScreenView(string screenName, string? screenClass) =>
        Send("screen_view", ("screen_name", screenName), ("screen_class", screenClass));

    /// <summary>
    /// An amount of 0 leaves the value out, unlike in SendSpendVirtualCurrency, which sends 0.
    /// </summary>
    public void SendEarnVirtualCurrency(string? virtualCurrencyName, int value) =>
        Send("earn_virtual_currency", ("virtual_currency_name", virtualCurrencyName), ("value", UnlessZero(value)));

    public void SendSpendVirtualCurrency(int value, string virtualCurrencyName, string? itemName) =>
        Send("spend_virtual_currency", ("value", (long)value), ("virtual_currency_name", virtualCurrencyName), ("item_name", itemName));

    public void SendTutorialBegin() => Send("tutorial_begin");
    public void SendTutorialComplete() => Send("tutorial_complete");
    /// <summary>
    /// SendLevelUp(3, null) sends only level = 3; level 0 would be left out as well.
    /// </summary>
    public void SendLevelUp(int level, string? character) => Send("level_up", ("level", UnlessZero(level)), ("character", character));
    public void SendOutOfEnergy() => Send("out_of_energy");
    public void SendQuestComplete(string questId) => Send("quest_complete", ("quest_id", questId));
    /// <summary>
    /// Group 0 is sent like any other group, so UnlessZero must not be used here.
    /// </summary>
    public void SendAbTest(string name, int group) => Send("abtest", ("name", name), ("group", (long)group));

    /// <summary>
    /// Widens to long, so that these numbers reach the service in the same type as the ones cast
    /// directly.
    /// </summary>
    static long? UnlessZero(int value) => value == 0 ? null : value;

    /// <summary>
    /// Parameter names must differ within one call, since ToDictionary throws on duplicates. If
    /// service is null, the dictionary isn't even built.
    /// </summary>
    void Send(string name, params (string Name, object? Value)[] parameters) =>
        service?.LogEvent(
            name, parameters.Where(static one => one.Value != null).ToDictionary(static one => one.Name, static one => one.Value!));
}

/// <summary>Used if there is no such service: sends nothing.</summary>
public sealed class DummyAnalytics() : Analytics(null);
