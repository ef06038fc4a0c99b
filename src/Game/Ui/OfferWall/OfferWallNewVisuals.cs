namespace Hollowmere.Ui;

/// <summary>A label that leads to the partners' offers. It says how many times more they pay during a promotion.</summary>
public sealed class OfferWallNewVisuals : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _redirectText = null!;
    [Wire] Image? _redirectImage;
    [Wire] Stylesheet _stylesheet = null!;
    [Wire] Button? _redirectButton;

    /// <param name="redirectLocaKey">The key of the label; its argument is the factor of a promotion, or nothing.</param>
    public void Init(string redirectLocaKey)
    {
        var promotion = Context.OfferWall.Promotion;
        string multiplier = promotion == null ? "" : $"{promotion.Multiplier.ToString(CultureInfo.InvariantCulture)}x";
        _redirectText.Value = $"<uppercase>{redirectLocaKey.Translate($"</uppercase>{multiplier}<uppercase>")}</uppercase>";
        _redirectText.Color = _stylesheet.GetColor(promotion == null ? TextColor.Light : TextColor.Warning);
        _redirectImage?.Color = _redirectText.Color;
        _redirectButton?.SetOnClickListener(Context.ShowOfferWall);
    }
}
