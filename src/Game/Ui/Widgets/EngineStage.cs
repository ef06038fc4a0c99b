namespace Hollowmere.Ui;

/// <summary>Shows an engine on the rails of the region where it runs.</summary>
public sealed class EngineStage : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The length of the longest engine, and what the breadth of any engine adds to the width of its picture, in metres.</summary>
    const float Longest = 12, Breadth = 1.75f;

    /// <summary>How far the rails in the picture go down for each unit to the right.</summary>
    const float Slope = 0.225f;

    [Wire] Image _lineImage = null!, _engineImage = null!;
    [Wire] UiRect _engine = null!, _drive = null!;

    /// <summary>The scale of the photograph in a smaller field. The engine is scaled by it too.</summary>
    [Wire] float _zoom = 1;

    /// <summary>
    /// How far the middle of an engine that is on its way stays from the right edge of its picture, so that a large one isn't empty.
    /// </summary>
    [Wire] float _awayInset;

    /// <param name="train">The engine.</param>
    /// <param name="region">The region where the engine goes, if it is not its own.</param>
    public void Init(TrainDefinition train, RegionDefinition? region = null)
    {
        ShowLine(region ?? TrainStatsBehaviour.GetDefaultRegion(train, Context));
        Context.Assets.LoadSprite(_engineImage, train);
        _engine.SetRestingScale(new(ScaleOf(train) * _zoom));
        _engine.SetActive(true);
    }

    /// <summary>
    /// Shows whether the engine is on its way: it then stands where the rails leave the picture, usually with only its end still visible.
    /// </summary>
    public void ShowAway(bool isAway = true)
    {
        float way = !isAway ? 0 : (Object.Rect!.Size.X / 2 - _awayInset - _engine.AnchoredPosition.X) / _engine.LocalScale.X;
        _drive.AnchoredPosition = new(way, -way * Slope);
    }

    /// <summary>Shows the rails without an engine.</summary>
    public void InitEmpty(RegionDefinition? region)
    {
        ShowLine(region);
        _engine.SetActive(false);
    }

    void ShowLine(RegionDefinition? region)
    {
        string line = $"line/{region?.SpriteId}";
        Context.Assets.LoadSprite(_lineImage, Context.Assets.GetSpriteOrDefault(line, null) == null ? region?.PreviewSpriteId : line);
    }

    /// <summary>
    /// Returns the scale of an engine's picture. All pictures fill the same square, but on the rails a short engine has to be smaller.
    /// </summary>
    public static float ScaleOf(TrainDefinition train) => (Mesh.Find(train.AssetName).Head.Length + Breadth) / (Longest + Breadth);
}
