namespace Hollowmere.Ui;

/// <summary>Shows the progress to the company's next rank, and the reward for it.</summary>
public sealed class CompanyRankProgress : RefreshingView
{
    [Wire] CompanyRankView _currentRankElement = null!, _nextRankElement = null!;
    [Wire] ProgressBarFillAmountComponent _rankProgressSlider = null!;
    [Wire] Text _rankProgressText = null!, _wayText = null!, _maxRankText = null!, _notYetText = null!;
    [Wire] CanvasGroup _content = null!;
    [Wire] SceneObject _rewardHolder = null!, _nextLabel = null!;
    [Wire] RewardView _reward = null!;
    [Wire] ButtonBehaviour _claimButton = null!;

    CompanyData? _company;

    public void Init(CompanyData companyData)
    {
        _company = companyData;
        _claimButton.Init(Claim);
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<PlayerEvents.ICompanyEvent>();

    protected override void Refresh()
    {
        if (_company == null || Context.Definitions.Find<CompanyRankDefinition>(_company.Rank) is not { } rank) return;
        var next = Context.Definitions.Find<CompanyRankDefinition>(rank.Id + 1);
        _currentRankElement.Init(rank.Id);
        _currentRankElement.SetActive(next != null);
        _nextRankElement.Init((next ?? rank).Id);
        _rewardHolder.Active = _nextLabel.Active = next != null;
        _maxRankText.SetActive(next == null);
        _reward.Init(rank.Reward);
        bool canClaim = Context.GetModel<IPlayerModel>().GetCompanyRankStatus() == CompanyRankClaimStatus.CanClaim;
        _claimButton.SetActive(canClaim);
        _notYetText.SetActive(!canClaim);
        _rankProgressText.Value = next == null ? $"{_company.Value:N0}" : $"{_company.Value:N0} / {next.ValueRequirement:N0}";
        _wayText.Value = next == null ? "" : DescribeProgress(_company, next);
        if (next == null) _rankProgressSlider.SetProgressToMaximum(1);
        else _rankProgressSlider.SetProgress(_company.Value - rank.ValueRequirement, next.ValueRequirement - rank.ValueRequirement);
    }

    public static string DescribeProgress(CompanyData company, CompanyRankDefinition next) => company.Value < next.ValueRequirement
        ? "profile.next_rank".Translate($"{next.ValueRequirement - company.Value:N0}")
        : "profile.rank_reached".Translate();

    void Claim()
    {
        Context.ProcessCommand(new ClaimCompanyRankInput());
        _reward.AnimateArticles();
        _content.CrossFade();
        Refresh();
    }
}
