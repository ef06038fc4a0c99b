namespace Hollowmere.Ui;

/// <summary>Makes a panel as large as the row or column that fills it wants to be.</summary>
public sealed class FitToContent : Behaviour
{
    [Wire] LayoutGroup _content = null!;

    protected override void EveryFrameLate()
    {
        Fit(Axis.Horizontal);
        Fit(Axis.Vertical);                                              // depends on the width, since texts wrap
    }

    void Fit(Axis axis)
    {
        var panel = Object.Rect!;
        float missing = _content.Measure(axis).Preferred - _content.Object.Rect!.Size.Along(axis);
        if (MathF.Abs(missing) < 0.5f) return;
        panel.SetSize(axis, panel.Size.Along(axis) + missing);
        Layout.Rebuild(panel);
    }
}
