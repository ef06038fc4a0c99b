namespace Hollowmere.Ui;

/// <param name="RibbonText">A text, not its key.</param>
/// <param name="Contractor">Who congratulates.</param>
/// <param name="CloseAllPopups">The button leads back to the map.</param>
[PopupData(PopupIds.Celebration)]
public readonly record struct CelebrationParameters(
    string TitleLocaKey, string DescriptionLocaKey, string RibbonText, ContractorDefinition? Contractor,
    string? SpriteId = null, bool CloseAllPopups = false)
{
    /// <summary>A text in place of the key.</summary>
    public string? Description { get; init; }

    /// <summary>What the button says where it leads on.</summary>
    public string? OkLocaKey { get; init; }
    public Action? OnOk { get; init; }

    /// <summary>The jobs of a place have all been done, and a new round of them begins.</summary>
    public static CelebrationParameters NewRound(JobData job, PresentationContext context) => new(
        "GUI556", job.JobType.HasBonusRewardIncrement ? "GUI919" : "GUI879",
        "GUI557".Translate(job.GetLine(context.GameModel)?.Sequence ?? 0),
        job.JobLocation.Contractor, job.JobLocation.Contractor.PreviewSpriteId);
}
