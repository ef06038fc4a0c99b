namespace Hollowmere.Ui;

/// <param name="Market">What is sold.</param>
/// <param name="HeaderLocaKey">The title.</param>
/// <param name="DescriptionLocaKey">A line above the offers.</param>
/// <param name="SpriteId">The picture beside the title.</param>
/// <param name="OnTurntableClose">Leads back after a container was bought and the turntable closes.</param>
[PopupData(PopupIds.Market)]
public sealed record MarketParameters(
    MarketData Market, string? HeaderLocaKey, string? DescriptionLocaKey, string? SpriteId, Action? OnTurntableClose)
{
    /// <summary>The alignment of the line above the offers.</summary>
    public Align DescriptionAlignment { get; init; } = Align.Left;
}

/// <summary>A small market: in a voucher's box, or at a stop of a hunt. It closes when nothing more may be bought.</summary>
public sealed class MarketPopup : MerrowPopup<MarketParameters>
{
    [Wire] Text _title = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] Image _picture = null!;
    [Wire] MarketShelf _shelf = null!;

    protected override void Init()
    {
        _title.Value = Parameters.HeaderLocaKey.Translate();
        _descriptionText.Value = Parameters.DescriptionLocaKey.Translate();
        _descriptionText.Align = Parameters.DescriptionAlignment;
        Context.Assets.LoadSprite(_picture, Parameters.SpriteId);
        _shelf.Init(Parameters.Market.Id, ShopId.Empty, Parameters.OnTurntableClose);
        RegisterEvent<MarketEvents.OnMarketSoldOut>(OnMarketSoldOut);
    }

    /// <summary>Closes this popup without those above it: a container that the player has just bought may be open there.</summary>
    void OnMarketSoldOut(MarketEvents.OnMarketSoldOut e)
    {
        if (e.MarketId == Parameters.Market.Id) CloseAlone();
    }
}
