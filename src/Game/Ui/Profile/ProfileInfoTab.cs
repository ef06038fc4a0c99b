namespace Hollowmere.Ui;

/// <summary>What everybody may know of a player.</summary>
public sealed class ProfileInfoTab : ProfileTab
{
    [Wire] PlayerCard _playerCard = null!;
    [Wire] CompanyRankView _companyRank = null!;
    [Wire] Text _companyValueText = null!;
    [Wire] ProfileGuildInfoBehaviour _guildPanel = null!;

    protected override void OnShow()
    {
        _playerCard.Init(Player, IsLocalPlayer);
        _companyRank.Init(Player.Company.Rank);
        _guildPanel.Init(Player, IsLocalPlayer);
        _companyValueText.Value = $"{Player.Company.Value}";
    }
}

/// <summary>The sign of a rank, its number and its name.</summary>
public sealed class CompanyRankView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _rankImage = null!, _gradeImage = null!;
    [Wire] Text _rankLabel = null!, _rankNameText = null!;

    public void Init(int rankId)
    {
        if (Context.Definitions.Find<CompanyRankDefinition>(rankId) is not { } rank) return;
        Context.Assets.LoadSprite(_rankImage, rank.SpriteName);
        Context.Assets.LoadSprite(_gradeImage, rank.GradeSpriteName);
        _rankLabel.Value = $"{"GUI778".Translate()} {rankId} / {Context.GetModel<IPlayerModel>().GetMaxCompanyRank()}";
        _rankNameText.Value =
            rank.NameLocaKey.Translate() + (string.IsNullOrEmpty(rank.GradeLocaKey) ? "" : $" {rank.GradeLocaKey.Translate()}");
    }
}
