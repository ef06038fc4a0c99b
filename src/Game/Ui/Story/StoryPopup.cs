namespace Hollowmere.Ui;

/// <summary>What one person says, a text for each click.</summary>
[PopupData(PopupIds.Story)]
public sealed record StoryParameters(IReadOnlyList<string> LocaKeys, int ContractorId, Position Position, Action? OnClose = null)
{
    public bool ShowSkeleton { get; init; } = true;
    public Color HeaderColor { get; init; } = DialoguePopup.DefaultHeaderColor;

    /// <summary>The element that the speaker talks about. It stays bright, the rest is darkened.</summary>
    public UiRect? MaskedAreaTransform { get; init; }

    /// <summary>A picture of what the speaker talks about, beside the text.</summary>
    public string? SpriteId { get; init; }

    /// <summary>Whether the world loses its colours during the speech, and the HUD and the markers are hidden.</summary>
    public bool DesaturateBackground { get; init; }

    /// <summary>Whether the speaker talks about what the camera shows, so that it must not be darkened.</summary>
    public bool IsPlaceShown { get; init; }
}

/// <summary>
/// A conversation with one speaker, in which the player can't go back. It uses the same modules as <see cref="DialoguePopup"/>.
/// </summary>
public sealed class StoryPopup : MerrowPopup<StoryParameters>
{
    readonly List<DialogueModule> _modules = [];

    [Wire] UIRoundedHoleImage _holeImage = null!;
    [Wire] SpeechBubbleElement _bubble = null!;

    int _locaKeyIndex;

    public override string FaderCategory => "";

    protected override void Init()
    {
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(static () => { }, () => Show(_locaKeyIndex + 1));
        _holeImage.TargetRect = Parameters.MaskedAreaTransform;
        if (Parameters.DesaturateBackground)
        {
            Context.SharedMaterials.SetGlobalSaturation(Saturation.Desaturated);
            ClearView();
        }
        _holeImage.SetActive(!Parameters.IsPlaceShown);
        Show(0);
    }

    protected override void OnUpdate()
    {
        if (Parameters.MaskedAreaTransform.Alive()) _holeImage.Redraw();
    }

    protected override void OnClose()
    {
        base.OnClose();
        foreach (var module in _modules) module.Close();
        if (Parameters.DesaturateBackground) Context.SharedMaterials.ClearHighlights();
        Parameters.OnClose?.Invoke();
        _holeImage.TargetRect = null;
    }

    void Show(int index)
    {
        var (keys, speaker, position, _) = Parameters;
        if ((_locaKeyIndex = index) >= keys.Count)
        {
            CloseSelf();
            return;
        }
        if (State == PopupState.Open) _bubble.FadeOver();
        var step = new DialogueStep(speaker, position, keys[index], Parameters.ShowSkeleton)
        {
            NameplateColor = Parameters.HeaderColor, SpriteId = Parameters.SpriteId,
        };
        foreach (var module in _modules) module.SetStep(step, new(IsFirst: true, IsLast: true, MaxCount: 1, keys));
    }
}
