namespace Hollowmere.Ui;

public enum DemographicQnPartName { Undefined, ProcessingConditions, GenderSelection, AgeSelection, GameSourceSelection }

/// <summary>The names are those that the statistics use.</summary>
public enum GenderType { undefined, female, male, not_listed }

public interface IOutputAgeGender
{
    /// <summary>0 until it is entered.</summary>
    int OutputSelectedAge { get; set; }
    GenderType OutputSelectedGender { get; set; }
}

public interface IOutputGameSource
{
    /// <summary>Where the player has heard of the game, counted from 1 in the order of the answers; 0 until they have answered.</summary>
    int OutputFrom { get; set; }
}

/// <summary>Holds what the pages show, the actions that they call, and the player's answers.</summary>
public sealed class DemographicQnParameters : IOutputAgeGender, IOutputGameSource
{
    public int RewardAmount { get; init; }

    public Action? OpenTermsOfServiceCallback { get; init; }
    public Action? OpenPrivacyPolicyCallback { get; init; }
    public Action? ClosePopupCallback { get; init; }
    public Action? ConfirmFinishCallback { get; init; }

    public int OutputSelectedAge { get; set; }
    public GenderType OutputSelectedGender { get; set; }
    public int OutputFrom { get; set; }
}

/// <summary>Asks players about themselves, once they have agreed to that.</summary>
public sealed class DemographicQnBehaviour : BaseQnBehaviour<DemographicQnParameters>
{
    /// <summary>Shows the conditions again, over the page that is seen.</summary>
    [Wire] Button _processingConditionsButton = null!;

    /// <summary>The icon of the reward, whose picture is set by the popup.</summary>
    [Wire]
    public Image RewardIcon { get; private set; } = null!;

    [Wire] Text _rewardText = null!;

    protected override void InitCommonQnComponents()
    {
        _rewardText.Value = $"{Parameters.RewardAmount:N0}";
        _processingConditionsButton.SetOnClickListener(() =>
            ChangeState(nameof(DemographicQnPartName.ProcessingConditions), deactivateCurrentState: false));
    }
}

/// <summary>A page that knows its neighbours.</summary>
public abstract class DemographicPage : BaseQnPartBehaviour<DemographicQnParameters>
{
    [Wire] DemographicQnPartName _goToNext, _goToPrevious;

    protected void GoToNext() => ChangeState(_goToNext.ToString());
    protected void GoToPrevious() => ChangeState(_goToPrevious.ToString());
}
