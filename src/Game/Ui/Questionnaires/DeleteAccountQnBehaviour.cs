namespace Hollowmere.Ui;

/// <summary>What the pages show, what they call, and what the player has answered.</summary>
public sealed class DeleteAccountQnParameters
{
    /// <summary>When the account goes; the smallest date when that is not planned.</summary>
    public DateTime ValidUntil { get; init; }

    /// <summary>How many days are left, as a format: for one day, and for several or none.</summary>
    public string LocalizationTextDay { get; init; } = "{0}";
    public string LocalizationTextDays { get; init; } = "{0}";

    /// <summary>When the time was over before the player came: he can still keep the account, but not at the next start.</summary>
    public string? LocalizationTextLastChance { get; init; }

    public Action? BackToGameCallback { get; init; }
    public Action? OpenPrivacyPolicyCallback { get; init; }
    public Action? DeleteConfirmationCallback { get; init; }
    public Action? KeepAccountCallback { get; init; }
    public Action? RestartGameCallback { get; init; }

    /// <summary>From 1 on, in the order in which the reasons are shown.</summary>
    public int OutputWhyDeleteOption { get; set; }
}

/// <summary>Leads a player who wants to delete his account through it, or tells him how long he can still keep it.</summary>
public sealed class DeleteAccountQnBehaviour : BaseQnBehaviour<DeleteAccountQnParameters>
{
    protected override void ActivateInitialQnPart()
    {
        if (Parameters.ValidUntil != default) ChangeState(CountdownDeleteBehaviour.PageId);
        else base.ActivateInitialQnPart();
    }
}
