namespace Hollowmere.Ui;

/// <summary>
/// One of the characters of the story, who can breathe, blink, and move their mouth while speaking. At first they stand still, because a
/// window in which something moves is drawn anew in every frame.
/// </summary>
public sealed class ContractorSkeleton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Figure _figure = null!;

    /// <summary>The badge of a team, usually the player's, which every speaker wears while the team has a contest.</summary>
    [Wire] Image _teamBadge = null!;

    /// <summary>The figure's chest. Its size in the template fits a figure of <see cref="_height"/>.</summary>
    [Wire] UiRect _chest = null!;
    [Wire] float _height = 510;
    [Wire] ClipPlayer _breath = null!;

    /// <summary>Tints the figure, for example darker while it only listens.</summary>
    public Color Color
    {
        get => _figure.Color;
        set => (_figure.Color, _teamBadge.Color) = (value, value);
    }

    /// <summary>Whether the character speaks.</summary>
    public bool IsSpeaking { set => _figure.Motion = value ? "Speak" : "Listen"; }

    /// <param name="contractor">The character; null for none.</param>
    /// <param name="team">The team whose badge the character wears; null for that of the player.</param>
    public void Init(ContractorDefinition? contractor, CommunityTeamDefinition? team = null)
    {
        _figure.SetActive(contractor != null);
        if (contractor != null) _figure.Skin = Path.GetFileName(contractor.SpriteId) ?? "";
        Context.Assets.LoadSprite(_teamBadge, (team ?? Context.GetManager<CommunityPresenter>()!.TeamDefinition)?.LogoSpriteId);
        _chest.LocalScale = new Vector3(Object.Rect!.Size.Y / _height);
        Color = Color.White;
        Pause();
    }

    /// <summary>The look of the figure, such as grey at an event that is over.</summary>
    public UiLook Look
    {
        get => _figure.Effect;
        set => _figure.Effect = _teamBadge.Effect = value;
    }

    /// <summary>Stops all movement, with open eyes and a closed mouth.</summary>
    public void Pause()
    {
        IsSpeaking = false;
        _breath.Paused = _figure.Paused = true;
    }

    public void Unpause() => _breath.Paused = _figure.Paused = false;
}
