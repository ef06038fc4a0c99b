namespace Hollowmere.Ui;

/// <summary>A group of buttons, one of which is selected. They are the <see cref="ChoiceOption"/>s below this object.</summary>
public sealed class Choice : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ChoiceOption> _options = [];

    /// <summary>For two buttons, the second of which means yes.</summary>
    public void Init(bool isOn, Action<bool> onChosen) => Init(isOn ? 1 : 0, index => onChosen(index == 1));

    /// <param name="chosen">The index of the selected button; if there is no such button, none is marked.</param>
    /// <param name="onChosen">Called with the index of the button that the player chooses.</param>
    public void Init(int chosen, Action<int> onChosen)
    {
        _options.Clear();
        GetAllInChildren(_options, inactive: true);
        foreach (var (index, option) in _options.Index())
        {
            option.Get<Button>()!.SetOnClickListener(() =>
            {
                Context.Sounds.PlayAudioClip(GenericAudioClip.click);
                Mark(index);
                onChosen(index);
            });
        }
        Mark(chosen);
    }

    /// <summary>Labels each button with its share. Must be called after Init.</summary>
    public void ShowPercents(IEnumerable<float> shares)
    {
        foreach (var (option, share) in _options.Zip(shares))
            LocalizationBehaviour.Handle(option.GetInChildren<Text>()!, "number.percent", (int)MathF.Round(share * 100));
    }

    void Mark(int chosen)
    {
        foreach (var (index, option) in _options.Index()) option.Show(index == chosen);
    }
}

/// <summary>Shows whether the button on the same object is the selected one of its <see cref="Choice"/>.</summary>
public sealed class ChoiceOption : Behaviour
{
    [Wire] Sprite _plainSprite = null!, _chosenSprite = null!;
    [Wire] SceneObject? _chosenMark;

    public void Show(bool isChosen)
    {
        Get<Image>()!.Sprite = isChosen ? _chosenSprite : _plainSprite;
        _chosenMark?.Active = isChosen;
    }
}
