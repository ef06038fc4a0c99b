namespace Hollowmere.Ui;

public abstract class CompetitionTab : PopupTab
{
    protected CompetitionData Competition { get; private set; } = null!;

    public virtual void Init(CompetitionData competition) => Competition = competition;
}

/// <summary>What a competition is about, and what its places win.</summary>
public sealed class CompetitionInfoTab : CompetitionTab
{
    [Wire] Text _heading = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] UiRect _prizesParent = null!;
    [Wire] PlacePrizeView _prizePrefab = null!;

    /// <summary>So many of the best have room.</summary>
    [Wire] int _shownPrizes = 4;

    protected override void OnShow()
    {
        var texts = Competition.PresentationData;
        _heading.Value = texts.DescriptionTitleLoca.Translate();
        _descriptionText.Value = (Competition.Activity.HasEnded(Context.ServerTime)
            ? texts.DescriptionTitleFinishedLoca
            : texts.DescriptionBodyLoca).Translate();
        var bands = Context.Definitions.Get<CompetitionRewardDefinition>()!.FindAll(row => row.RewardType == Competition.RewardType);
        Context.Pool.ReturnChildren(_prizePrefab, _prizesParent);
        for (int i = 0; i < Math.Min(_shownPrizes, bands.Count); i++)
            Context.Pool.Retrieve(_prizePrefab, _prizesParent)!
                .Init(bands[i], i + 1 < bands.Count ? bands[i + 1].PositionFrom - 1 : Competition.MaxAttendees);
    }
}

/// <summary>What a place wins, or several that win the same.</summary>
public sealed class PlacePrizeView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _medal = null!;
    [Wire] Text _placeText = null!;
    [Wire] RewardView _reward = null!;

    /// <summary>The last one for all further places.</summary>
    [Wire] List<Sprite> _medals = [];

    public void Init(CompetitionRewardDefinition band, int lastPlace)
    {
        _medal.Sprite = _medals[Math.Min(band.PositionFrom, _medals.Count) - 1];
        _placeText.Value = (lastPlace > band.PositionFrom ? "board.places" : "GUI1280").Translate(band.PositionFrom, lastPlace);
        _reward.Init(band.Reward);
    }
}
