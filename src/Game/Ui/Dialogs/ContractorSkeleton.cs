namespace Hollowmere.Ui;

/// <summary>One of the people of the story, who breathes while he talks.</summary>
public sealed class ContractorSkeleton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _figure = null!;
    [Wire] ClipPlayer _breath = null!;

    public void Init(ContractorDefinition? contractor)
    {
        _figure.SetActive(contractor != null);
        if (contractor != null) Context.Assets.LoadSprite(_figure, contractor.SpriteId);
        SetColor(Color.White);
        Unpause();
    }

    /// <summary>A dark one for those who listen.</summary>
    public void SetColor(Color color) => _figure.Color = color;

    public void Pause() => _breath.Paused = true;
    public void Unpause() => _breath.Paused = false;
}
