/*
 * Leads a player through deleting an account, or counts down the days in which it can still be
 * kept. The explanation, reason and confirmation pages name each other by page id, and the parent
 * questionnaire shows the one asked for and hides the rest. The parent opens the countdown instead
 * when a deletion date is set. Actions beyond the pages go through callbacks in the shared
 * parameters; a missing callback leaves its button without effect.
 */
namespace Hollowmere.Ui;

/// <summary>The page that explains what deleting the account means.</summary>
public sealed class DeleteInfoBehaviour : BaseQnPartBehaviour<DeleteAccountQnParameters>
{
    public const string PageId = "delete-info-holder";

    [Wire] Button _backButton = null!, _privacyPolicyLinkButton = null!, _continueButton = null!;

    public override string Id => PageId;

    protected override void Init()
    {
        _backButton.SetOnClickListener(() => Parameters.BackToGameCallback?.Invoke());
        _privacyPolicyLinkButton.SetOnClickListener(() => Parameters.OpenPrivacyPolicyCallback?.Invoke());
        _continueButton.SetOnClickListener(() => ChangeState(WhyDeleteOptionsBehaviour.PageId));
    }
}

/// <summary>The page that asks why the player leaves.</summary>
public sealed class WhyDeleteOptionsBehaviour : BaseQnPartBehaviour<DeleteAccountQnParameters>
{
    public const string PageId = "why-delete-options-holder";

    [Wire] ToggleGroupUIManager _toggleGroupUIManager = new();
    [Wire] Button _backButton = null!, _continueButton = null!;

    public override string Id => PageId;

    protected override void Init()
    {
        _toggleGroupUIManager.Initialize(Choose);
        // Hidden until a reason is chosen, so the confirmation can't be reached without one.
        // Coming back from there does not run Init again, so the button stays visible.
        _continueButton.Object.Active = false;
        _backButton.SetOnClickListener(() => ChangeState(DeleteInfoBehaviour.PageId));
        _continueButton.SetOnClickListener(() => ChangeState(DeleteConfirmationBehaviour.PageId));
    }

    void Choose(int reason)
    {
        // The first toggle, 0, is stored as 1, which leaves 0 to mean that nothing was chosen.
        Parameters.OutputWhyDeleteOption = reason + 1;
        _continueButton.Object.Active = true;
    }
}

/// <summary>The page that asks for the final confirmation.</summary>
public sealed class DeleteConfirmationBehaviour : BaseQnPartBehaviour<DeleteAccountQnParameters>
{
    public const string PageId = "delete-confirmation-holder";

    [Wire] Button _backButton = null!, _continueButton = null!;

    public override string Id => PageId;

    protected override void Init()
    {
        _backButton.SetOnClickListener(() => ChangeState(WhyDeleteOptionsBehaviour.PageId));
        _continueButton.SetOnClickListener(() => Parameters.DeleteConfirmationCallback?.Invoke());
    }
}

/// <summary>The page that shows how many days are left to keep the account.</summary>
public sealed class CountdownDeleteBehaviour : BaseQnPartBehaviour<DeleteAccountQnParameters>
{
    public const string PageId = "countdown-delete-holder";

    [Wire] Text _remainingDaysText = null!, _comfortText = null!;
    [Wire] Button _keepAccountButton = null!, _restartGameButton = null!;

    double _shownDays;

    public override string Id => PageId;

    protected override void Init()
    {
        _keepAccountButton.SetOnClickListener(() => Parameters.KeepAccountCallback?.Invoke());
        _restartGameButton.SetOnClickListener(() => Parameters.RestartGameCallback?.Invoke());
        // Higher than any real count, so that the first Refresh gets past its guard and fills in
        // the page.
        _shownDays = double.MaxValue;
        Refresh();
    }

    protected override void EveryFrame() => Refresh();

    /// <summary>Updates the remaining days. Setting the clock back never increases their number.</summary>
    void Refresh()
    {
        // A started day counts as a whole one: 1.2 days left give 2, half a day gives 1, and a
        // date in the past gives 0.
        double days = Math.Max(0, Math.Ceiling((Parameters.ValidUntil - Clock.Utc).TotalDays));
        if (days >= _shownDays) return;
        _shownDays = days;
        _remainingDaysText.Value = Parameters.LocalizationTextLastChance ?? string.Format(
            CultureInfo.CurrentCulture, days == 1 ? Parameters.LocalizationTextDay : Parameters.LocalizationTextDays, days);
        // At 0 days only the restart is offered, unless there is a last chance text, which also
        // replaces the count.
        bool canKeep = days > 0 || Parameters.LocalizationTextLastChance != null;
        _comfortText.SetActive(canKeep);
        _keepAccountButton.Object.Active = canKeep;
        _restartGameButton.Object.Active = !canKeep;
    }
}
