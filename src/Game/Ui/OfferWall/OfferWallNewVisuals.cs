namespace Hollowmere.Ui;

/// <summary>A label that leads to the partners' offers. It says how many times more they pay during a promotion.</summary>
public sealed class OfferWallNewVisuals : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _redirectText = null!;
    [Wire] Button _redirectButton = null!;

    /// <param name="redirectLocaKey">The key of the label; its argument is the factor of a promotion, or nothing.</param>
    public void Init(string redirectLocaKey)
    {
        string multiplier = Context.OfferWall.Promotion is { } promotion
            ? $"{promotion.Multiplier.ToString(CultureInfo.InvariantCulture)}x".Colorize("#" + OfferWallOfferView.GemsMultiplierColor)
            : "";
        _redirectText.Value = $"<uppercase>{redirectLocaKey.Translate($"</uppercase>{multiplier}<uppercase>")}</uppercase>";
        _redirectButton.SetOnClickListener(Context.ShowOfferWall);
    }
}
