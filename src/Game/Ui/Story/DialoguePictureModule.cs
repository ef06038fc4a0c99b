namespace Hollowmere.Ui;

/// <summary>Shows a picture of what the speaker talks about, on the opposite side.</summary>
public sealed class DialoguePictureModule : DialogueModule
{
    [Wire] Image _picture = null!;

    /// <summary>Shows an engine, in place of the plain picture.</summary>
    [Wire] EngineStage _stage = null!;

    protected override void OnStepChanged()
    {
        Object.Active = !string.IsNullOrEmpty(Step.SpriteId);
        if (!Object.Active) return;
        string sprite = Step.SpriteId!;
        var train = Context.Definitions.Find<TrainDefinition>(one => one.AssetNameRaw == sprite);
        _stage.SetActive(train != null);
        _picture.SetActive(train == null);
        if (train != null) _stage.Init(train);
        else Context.Assets.LoadSprite(_picture, sprite);
        var place = Object.Rect!;
        var side = new Vector2(Step.Position.IsLeft() ? 1 : 0, 0);
        (place.AnchorMin, place.AnchorMax, place.Pivot) = (side, side, side);
    }
}
