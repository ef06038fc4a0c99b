namespace Hollowmere.Ui;

/// <summary>Something opens here at a level.</summary>
public sealed class LockedMarker : ClickableMarker
{
    [Wire] Text _levelText = null!;

    public void Init(int level, Action onClick)
    {
        SetAction(onClick);
        _levelText.Value = $"{level}";
    }
}

/// <summary>Says something to those who build the game.</summary>
public sealed class DebugMarker : Marker
{
    [Wire] Text _text = null!;

    public void Init(string debugText) => _text.Value = debugText;
}

/// <summary>A train brings an offer, which does not last.</summary>
public sealed class TrainOfferMarker : ClickableMarker
{
    public const string Sale = "on_sale", Pass = "eventpass_ticket";

    [Wire] Image _mainImage = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    DateTime _expiresAt;

    public void Init(string spriteId, DateTime expiresAt, Action onClick)
    {
        SetAction(onClick);
        Context.Assets.LoadSprite(_mainImage, spriteId);
        _expiresAt = expiresAt;
        Refresh();
    }

    /// <summary>The countdown rests while a window hides the marker.</summary>
    protected override void Refresh() => _countdown.Init(_expiresAt, "");
}

/// <summary>A train leads to the wall of offers, which now and then pay more.</summary>
public sealed class OfferWallMarker : ClickableMarker
{
    [Wire] Text _text = null!;

    /// <param name="multiplier">Empty at most times.</param>
    /// <param name="onClick">Opens the wall.</param>
    public void Init(string? multiplier, Action onClick)
    {
        SetAction(onClick);
        _text.Value = string.IsNullOrEmpty(multiplier) ? "" : $"{multiplier}x";
    }
}

/// <summary>A train comes back from a customer.</summary>
public sealed class TrainFromJobMarker : Marker
{
    [Wire] Image _mainImage = null!;

    public override void Init(params object[] args)
    {
        if (args is [JobData job, ..]) Context.Assets.LoadSprite(_mainImage, job.JobLocation.Contractor);
    }
}
