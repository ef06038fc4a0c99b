namespace Hollowmere.Ui;

/// <summary>The buttons below it stand for values of which one holds.</summary>
public sealed class Choice : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ChoiceOption> _options = [];

    /// <summary>Of two: the second means yes.</summary>
    public void Init(bool isOn, Action<bool> onChosen) => Init(isOn ? 1 : 0, index => onChosen(index == 1));

    /// <param name="chosen">Its place among them; none is marked when there is no such place.</param>
    /// <param name="onChosen">Hears the place of what the player chooses.</param>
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

    /// <summary>Once it is initialised: each option is one share.</summary>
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

/// <summary>Beside one button of a choice: how it looks while it is the chosen one.</summary>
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
