namespace Hollowmere.Ui;

/// <summary>A group of buttons, one of which is selected. They are the <see cref="ChoiceOption"/>s below this object.</summary>
public sealed class Choice : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ChoiceOption> _options = [];
    readonly ToggleGroupUIManager _group = new();

    /// <summary>Sets up a choice between two buttons, the second of which means yes.</summary>
    public void Init(bool isOn, Action<bool> onChosen) => Init(isOn ? 1 : 0, index => onChosen(index == 1));

    /// <param name="chosen">The index of the selected button; if there is no such button, none is marked.</param>
    /// <param name="onChosen">Called with the index of the button that the player chooses.</param>
    public void Init(int chosen, Action<int> onChosen)
    {
        _options.Clear();
        GetAllInChildren(_options, inactive: true);
        _group.Initialize(_options, index =>
        {
            Context.Sounds.PlayAudioClip(GenericAudioClip.click);
            onChosen(index);
        }, chosen);
    }

    /// <summary>Labels each button with its value in per cent. Must be called after Init.</summary>
    public void ShowPercents(IEnumerable<float> shares)
    {
        foreach (var (option, share) in _options.Zip(shares))
            LocalizationBehaviour.Handle(option.GetInChildren<Text>()!, "number.percent", (int)MathF.Round(share * 100));
    }
}

/// <summary>Shows by its picture whether the button on the same object is the selected one of its group.</summary>
public sealed class ChoiceOption : BaseToggleUIController
{
    [Wire] Sprite _plainSprite = null!, _chosenSprite = null!;
    [Wire] SceneObject? _chosenMark;

    public override void SetSelectedState() => Show(isChosen: true);
    public override void SetUnselectedState() => Show(isChosen: false);

    public void Show(bool isChosen)
    {
        Get<Image>()!.Sprite = isChosen ? _chosenSprite : _plainSprite;
        _chosenMark?.Active = isChosen;
    }
}
