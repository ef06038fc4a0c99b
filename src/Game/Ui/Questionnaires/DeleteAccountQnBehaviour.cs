namespace Hollowmere.Ui;

/// <summary>Holds what the pages show, the actions that they call, and the player's answers.</summary>
public sealed class DeleteAccountQnParameters
{
    /// <summary>When the account will be deleted; the default date if that is not planned.</summary>
    public DateTime ValidUntil { get; init; }

    /// <summary>The formats for the remaining days: for one day, and for several or none.</summary>
    public string LocalizationTextDay { get; init; } = "{0}";
    public string LocalizationTextDays { get; init; } = "{0}";

    /// <summary>
    /// The text to show if the time was over before the player came: they can still keep the account now, but not at the next start.
    /// </summary>
    public string? LocalizationTextLastChance { get; init; }

    public Action? BackToGameCallback { get; init; }
    public Action? OpenPrivacyPolicyCallback { get; init; }
    public Action? DeleteConfirmationCallback { get; init; }
    public Action? KeepAccountCallback { get; init; }
    public Action? RestartGameCallback { get; init; }

    /// <summary>The chosen reason, counted from 1 in the order in which they are shown.</summary>
    public int OutputWhyDeleteOption { get; set; }
}

/// <summary>Guides players through the deletion of their account, or tells them how long they can still keep it.</summary>
public sealed class DeleteAccountQnBehaviour : BaseQnBehaviour<DeleteAccountQnParameters>
{
    protected override void ActivateInitialQnPart()
    {
        if (Parameters.ValidUntil != default) ChangeState(CountdownDeleteBehaviour.PageId);
        else base.ActivateInitialQnPart();
    }
}
