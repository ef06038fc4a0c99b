/*
 * Asks a player for consent, gender, age and where they heard of the game, one page at a time.
 * Each page writes its answer straight into the shared parameters and then moves to the neighbour
 * that is wired for it, so the order of the pages is not fixed in this code. Confirming the age
 * calls the callback that finishes the questionnaire. The conditions can also be opened again on
 * top of a question, and then behave differently.
 */
namespace Hollowmere.Ui;

/// <summary>The page that explains what happens with the answers. Players who don't agree are not asked.</summary>
public sealed class ProcessingConditionsBehaviour : DemographicPage
{
    [Wire] Button _confirmButton = null!, _termsOfServiceButton = null!, _privacyPolicyButton = null!;
    [Wire] Button _closeButton = null!, _backgroundButton = null!;

    bool _isConfirmationConditions;

    public override string Id => nameof(DemographicQnPartName.ProcessingConditions);

    public override void ActivateObject()
    {
        // Checked each time the page is shown: once the player has agreed, confirming again would
        // lead to the page after the conditions and away from the question underneath.
        _confirmButton.Object.Active = !_isConfirmationConditions;
        base.ActivateObject();
    }

    protected override void Init()
    {
        _isConfirmationConditions = false;
        _termsOfServiceButton.SetOnClickListener(() => Parameters.OpenTermsOfServiceCallback?.Invoke());
        _privacyPolicyButton.SetOnClickListener(() => Parameters.OpenPrivacyPolicyCallback?.Invoke());
        _closeButton.SetOnClickListener(Close);
        _backgroundButton.SetOnClickListener(Close);
        _confirmButton.SetOnClickListener(() =>
        {
            _isConfirmationConditions = true;
            GoToNext();
        });
    }

    /// <summary>
    /// Closes only this page if the player has already agreed and just reads the conditions again; otherwise the whole popup.
    /// </summary>
    public void Close()
    {
        // The question underneath was left active when the conditions were opened over it, so
        // hiding this page is enough to return to it.
        if (_isConfirmationConditions) DeactivateObject();
        else Parameters.ClosePopupCallback?.Invoke();
    }
}

/// <summary>
/// Takes the player's gender with a single tap, so it needs no button to continue. The parent
/// clears the choice after Init, and each tap clears it again before marking the new one.
/// </summary>
public sealed class GenderSelectionBehaviour : DemographicPage
{
    [Wire] Button _femaleOptionButton = null!, _maleOptionButton = null!, _notListedOptionButton = null!;
    [Wire] BaseQnListOptionsStyleStrategy _styleStrategy = null!;

    public override string Id => nameof(DemographicQnPartName.GenderSelection);

    public override void SetDefaultState()
    {
        Parameters.OutputSelectedGender = GenderType.undefined;
        _styleStrategy.SetDefaultStyles();
    }

    protected override void Init()
    {
        _femaleOptionButton.SetOnClickListener(() => Choose(GenderType.female, _styleStrategy.SetStyleOptionOne));
        _maleOptionButton.SetOnClickListener(() => Choose(GenderType.male, _styleStrategy.SetStyleOptionTwo));
        _notListedOptionButton.SetOnClickListener(() => Choose(GenderType.not_listed, _styleStrategy.SetStyleOptionThree));
    }

    /// <summary>Selects an option and goes on to the next page, also if the option was already selected.</summary>
    void Choose(GenderType gender, Action setStyle)
    {
        // Has to come first: setting a style marks one option without unmarking the others, and
        // the reset also sets the stored gender back to undefined.
        SetDefaultState();
        setStyle();
        Parameters.OutputSelectedGender = gender;
        GoToNext();
    }
}

/// <summary>The page that asks where the player has heard of the game.</summary>
public sealed class GameSourceSelectionBehaviour : DemographicPage
{
    [Wire] ToggleGroupUIManager _toggleGroupUIManager = new();
    [Wire] Button _backButton = null!, _continueButton = null!;

    public override string Id => nameof(DemographicQnPartName.GameSourceSelection);

    protected override void Init()
    {
        Parameters.OutputFrom = 0;
        _continueButton.SetActive(false);
        _toggleGroupUIManager.Initialize(source =>
        {
            // Answers are stored from 1, so the third toggle, 2, becomes 3, and 0 still means
            // unanswered.
            Parameters.OutputFrom = source + 1;
            _continueButton.SetActive(true);
        });
        _backButton.SetOnClickListener(GoToPrevious);
        _continueButton.SetOnClickListener(GoToNext);
    }
}

/// <summary>The page that asks for the player's age: two digits, which are entered with buttons.</summary>
public sealed class AgeSelectionBehaviour : DemographicPage
{
    /// <summary>
    /// Sets only the width of the display. The limit on input is the comparison with 10 in Enter,
    /// so the two must be changed together.
    /// </summary>
    const int MostDigits = 2;

    [Wire] Text _selectedAgeText = null!;
    [Wire] Button _backButton = null!, _termsOfServiceButton = null!, _privacyPolicyButton = null!, _keyClearButton = null!;

    /// <summary>Looks disabled until an age is entered.</summary>
    [Wire] TextButtonComponent _confirmButton = null!;

    /// <summary>The buttons for the digits from 0 to 9.</summary>
    [Wire] List<TextButtonComponent> _keyNumButtons = [];

    public override string Id => nameof(DemographicQnPartName.AgeSelection);

    public override void SetDefaultState() => SetAge(0);

    protected override void Init()
    {
        _backButton.SetOnClickListener(GoToPrevious);
        _termsOfServiceButton.SetOnClickListener(() => Parameters.OpenTermsOfServiceCallback?.Invoke());
        _privacyPolicyButton.SetOnClickListener(() => Parameters.OpenPrivacyPolicyCallback?.Invoke());
        _confirmButton.Initialize(Confirm, "GUI016".Translate(), paramIsEnabled: false);
        _keyClearButton.SetOnClickListener(SetDefaultState);
        for (int i = 0; i < _keyNumButtons.Count; i++)
        {
            // The lambda needs its own copy, as all passes of the loop share i, and each button
            // would enter the final count. The position in the list is the digit.
            int digit = i;
            _keyNumButtons[i].Initialize(_ => Enter(digit), digit);
        }
    }

    /// <summary>Accepts digits from the keyboard, too.</summary>
    protected override void EveryFrame()
    {
        foreach (char key in Keys.Text.Where(char.IsAsciiDigit)) Enter(key - '0');
        if (Keys.JustPressed(Key.Backspace)) SetAge(0);
    }

    void Enter(int digit)
    {
        // Entering 3 and then 4 gives 3 * 10 + 4 = 34; a further digit is ignored, so 99 is the
        // highest age. A leading 0 leaves the age at 0.
        if (Parameters.OutputSelectedAge < 10) SetAge(Parameters.OutputSelectedAge * 10 + digit);
    }

    void SetAge(int age)
    {
        Parameters.OutputSelectedAge = age;
        // An age of 5 is shown as "_5", and no age as "__".
        _selectedAgeText.Value = (age == 0 ? "" : age.ToString(CultureInfo.InvariantCulture)).PadLeft(MostDigits, '_');
        if (age > 0) _confirmButton.ChangeStateToEnabled();
        else _confirmButton.ChangeStateToDisabled();
    }

    void Confirm(bool isEntered)
    {
        // The hint takes the place of the digits until the next call of SetAge writes them again.
        if (isEntered) Parameters.ConfirmFinishCallback?.Invoke();
        else _selectedAgeText.Value = "age.missing".Translate().Size(50);
    }
}
