namespace Hollowmere.Ui;

/// <summary>One of the characters of the story, who breathes while talking.</summary>
public sealed class ContractorSkeleton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _figure = null!;

    /// <summary>The badge of the player's team, which every speaker wears while the team has a contest.</summary>
    [Wire] Image _teamBadge = null!;

    /// <summary>The figure's chest. Its size in the template fits a figure of <see cref="_height"/>.</summary>
    [Wire] UiRect _chest = null!;
    [Wire] float _height = 510;
    [Wire] ClipPlayer _breath = null!;

    public void Init(ContractorDefinition? contractor)
    {
        _figure.SetActive(contractor != null);
        if (contractor != null) Context.Assets.LoadSprite(_figure, contractor.SpriteId);
        Context.Assets.LoadSprite(_teamBadge, Context.GetManager<CommunityPresenter>()!.TeamDefinition?.LogoSpriteId);
        _chest.LocalScale = new Vector3(Object.Rect!.Size.Y / _height);
        SetColor(Color.White);
        Unpause();
    }

    /// <summary>Tints the figure, for example darker while it only listens.</summary>
    public void SetColor(Color color) => (_figure.Color, _teamBadge.Color) = (color, color);

    public void Pause() => _breath.Paused = true;
    public void Unpause() => _breath.Paused = false;
}
