using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Definitions;
using Hollowmere.Models;

namespace Hollowmere.Ui;

/// <param name="Strategy">Knows what is to be replaced.</param>
[PopupData(PopupIds.Replacement)]
public sealed record ReplacementParameters(ReplacementStrategy Strategy);

/// <summary>Asks whether a piece of work shall go and another one come. Free now and then; at once for gems.</summary>
public sealed class ReplacementPopup : MerrowPopup<ReplacementParameters>
{
    [Wire] UiRect _waitingHolder = null!, _replaceHolder = null!, _infoHolder = null!;
    [Wire] Text _headerText = null!, _areYouSureText = null!, _remainingTimeText = null!;
    [Wire] ButtonBehaviour _keepButton = null!, _replaceButton = null!;
    [Wire] BuyButtonBehaviour _speedUpButton = null!;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_65";

    ReplacementStrategy Strategy => Parameters.Strategy;

    protected override void Init()
    {
        _headerText.Value = Strategy.HeaderKey.Translate();
        _areYouSureText.Value = Strategy.QuestionKey.Translate();
        _keepButton.Init(CloseSelf);
        _replaceButton.Init(() => Replace(Strategy.Replace));
        int price = Context.Definitions.Find<ReplacementDefinition>(Strategy.GetReplacementId(Context))?.ReplaceGemAmount ?? 0;
        _speedUpButton.SetActive(price > 0);
        if (price > 0)
            _speedUpButton.Init(new BuyWithArticlesStrategy(new(Context, new Article(Articles.Gems, price))), () =>
                Replace(context => Strategy.ReplaceFor(Articles.Gems, context)));
        Refresh();
        Schedule(Refresh, 1, 1);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Unschedule(Refresh);
        _speedUpButton.Clear();
    }

    void Refresh()
    {
        var remaining = Strategy.GetRemainingTime(Context);
        bool isReplaceable = Strategy.IsReplaceable(Context);
        _infoHolder.SetActive(!isReplaceable);
        _replaceHolder.SetActive(isReplaceable && remaining <= TimeSpan.Zero);
        _waitingHolder.SetActive(isReplaceable && remaining > TimeSpan.Zero);
        _remainingTimeText.Value = remaining.Format(TimeSpanFormat.HighestTwo);
    }

    void Replace(Action<Presentation.PresentationContext> replace)
    {
        replace(Context);
        CloseSelf();
    }
}
