namespace Hollowmere.Ui;

/// <summary>Shows a picture of what the speaker talks about, on the opposite side.</summary>
public sealed class DialoguePictureModule : DialogueModule
{
    [Wire] Image _picture = null!;

    protected override void OnStepChanged()
    {
        Object.Active = !string.IsNullOrEmpty(Step.SpriteId);
        if (!Object.Active) return;
        Context.Assets.LoadSprite(_picture, Step.SpriteId);
        var place = Object.Rect!;
        var side = new Vector2(Step.Position.IsLeft() ? 1 : 0, 0);
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (side, side, side);
    }
}
