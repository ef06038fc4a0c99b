namespace Hollowmere.Ui;

/// <summary>The mode and the size of the window. The shown size is also updated when the player drags the window's edge.</summary>
public sealed class WindowSettings : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The buttons for the modes of the window, in the order of <see cref="WindowMode"/>.</summary>
    [Wire] Choice _modeChoice = null!;
    [Wire] TextButtonComponent _sizeButton = null!;
    [Wire] List<int> _heights = [];

    Int2 _shown;

    public void Init()
    {
        _modeChoice.Init((int)Device.Mode, static mode => Device.Mode = (WindowMode)mode);
        _sizeButton.Initialize(_ => OfferSizes(), Describe(_shown = Device.Size));
    }

    protected override void EveryFrame()
    {
        if (Device.Size != _shown) _sizeButton.SetText(Describe(_shown = Device.Size));
    }

    void OfferSizes() => Context.Popups.Open(new DropdownParameters(
        "window_size", "settings.size".Translate(),
        [.. _heights.Select(static height => new DropdownValue(Describe(SizeOf(height)), null, height))], _shown.Y, Resize));

    void Resize(int height)
    {
        Device.Mode = WindowMode.Window;
        Device.Size = SizeOf(height);
        Init();
    }

    static Int2 SizeOf(int height) => new(height * 16 / 9, height);
    static string Describe(Int2 size) => $"{size.X} × {size.Y}";
}
