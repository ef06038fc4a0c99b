namespace Hollowmere.Ui;

/// <summary>Shows the level from which something is available here.</summary>
public sealed class LockedMarker : ClickableMarker
{
    [Wire] Text _levelText = null!;

    public void Init(int level, Action onClick)
    {
        SetAction(onClick);
        _levelText.Value = $"{level}";
    }
}

/// <summary>Shows a text to developers while they want to see ids, and how far its place is from the camera.</summary>
public sealed class DebugMarker : Marker
{
    [Wire] Text _text = null!, _distanceText = null!;

    DebugDistanceToCamera _distance = null!;

    public void Init(string debugText, DebugDistanceToCamera distance) => (_text.Value, _distance) = (debugText, distance);

    protected override void EveryFrame()
    {
        IsEmpty = !Context.IsDebug;
        if (!IsEmpty) _distanceText.Value = $"{_distance}";
    }
}

/// <summary>Shows that a train brings an offer, and how long that lasts.</summary>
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

    /// <summary>Starts the countdown again, which stops while a window hides the marker.</summary>
    protected override void Refresh() => _countdown.Init(_expiresAt, "");
}

/// <summary>The marker of a train that leads to the offer wall. Now and then the offers there pay more.</summary>
public sealed class OfferWallMarker : ClickableMarker
{
    [Wire] Text _text = null!;

    /// <param name="multiplier">How many times more the offers pay now; usually null or empty.</param>
    public void Init(string? multiplier, Action onClick)
    {
        SetAction(onClick);
        _text.Value = string.IsNullOrEmpty(multiplier) ? "" : $"{multiplier}x";
    }
}

/// <summary>Shows the contractor from whose job a train comes back.</summary>
public sealed class TrainFromJobMarker : Marker
{
    [Wire] Image _mainImage = null!;

    public override void Init(params object[] args)
    {
        if (args is [JobData job, ..]) Context.Assets.LoadSprite(_mainImage, job.JobLocation.Contractor);
    }
}
