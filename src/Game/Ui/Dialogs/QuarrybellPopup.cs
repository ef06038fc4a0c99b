namespace Hollowmere.Ui;

[PopupData(PopupIds.Quarrybell)]
public sealed record QuarrybellParameters;

/// <summary>Tells the story of the bell. The picture and the text are in the template.</summary>
public sealed class QuarrybellPopup : MerrowPopup<QuarrybellParameters>
{
    protected override void Init() { }
}
