namespace Hollowmere.Ui;

[PopupData(PopupIds.Quarrybell)]
public sealed record QuarrybellParameters;

/// <summary>The story of the bell. Its picture and its words are the template's.</summary>
public sealed class QuarrybellPopup : MerrowPopup<QuarrybellParameters>
{
    protected override void Init() { }
}
