namespace Hollowmere.Ui;

/// <summary>An engine on the rails where it would run.</summary>
public sealed class EngineStage : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Metres: of the longest engine, and what the breadth of any adds to the width of its picture.</summary>
    const float Longest = 12, Breadth = 1.75f;

    /// <summary>How far the rails go down for each step to the right.</summary>
    const float Slope = 0.225f;

    [Wire] Image _lineImage = null!, _engineImage = null!;
    [Wire] UiRect _engine = null!, _drive = null!;

    /// <summary>Of the photograph, for a smaller field.</summary>
    [Wire] float _zoom = 1;

    /// <param name="train">The engine.</param>
    /// <param name="region">Where it goes, if that is not where it is at home.</param>
    public void Init(TrainDefinition train, RegionDefinition? region = null)
    {
        ShowLine(region ?? TrainStatsBehaviour.GetDefaultRegion(train, Context));
        Context.Assets.LoadSprite(_engineImage, train);
        _engine.RestAt(new(ScaleOf(train) * _zoom));
        _engine.SetActive(true);
    }

    /// <summary>It is on its way: only its end is still seen, where the rails leave the picture.</summary>
    public void ShowAway()
    {
        float way = (Object.Rect!.Size.X / 2 - _engine.AnchoredPosition.X) / _engine.LocalScale.X;
        _drive.AnchoredPosition = new(way, -way * Slope);
    }

    /// <summary>The rails wait for an engine.</summary>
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

    /// <summary>Every picture of an engine fills its square; on the rails a short one is smaller.</summary>
    public static float ScaleOf(TrainDefinition train) => (Mesh.Find(train.AssetName).Head.Length + Breadth) / (Longest + Breadth);
}
