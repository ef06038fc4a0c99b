namespace Hollowmere.Ui;

[Wire]
public sealed class PopupsSettings : DataAsset
{
    public string FadersFolder { get; private set; } = "";

    /// <summary>The maximum number of open popups. If it is exceeded, the lowest one is removed.</summary>
    public int StackCapacity { get; private set; } = 1;
}

/// <summary>All popups and their faders stand below this object.</summary>
public sealed class PopupsParent : Behaviour
{
    [Wire]
    public PopupsSettings Settings { get; private set; } = null!;

    protected override void WhenCreated() => PopupManager.Instance.Init(this);
}
