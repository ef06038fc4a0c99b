namespace Hollowmere.Ui;

/// <summary>One page of a vote: words with a picture, the answers to choose from, or how all have chosen.</summary>
public sealed class VotingQnPart : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _descriptionText = null!;
    [Wire] CanvasGroup _words = null!;
    [Wire] Image _thumbnail = null!;
    [Wire] Button _videoButton = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] VotingOptionView _optionPrefab = null!;

    public void Show(QuestionnairePageDefinition page, int? chosen, Action<int> vote)
    {
        _descriptionText.Value = page.DescriptionLocaKey.Translate();
        _thumbnail.SetActive(page.Category == PageCategory.Description);
        Context.Assets.LoadSprite(_thumbnail, page.SpriteId);
        _videoButton.SetActive(!string.IsNullOrEmpty(page.LinkUrl));
        _videoButton.SetOnClickListener(() => Context.CommonApplication!.Backend.ShowPage(page.LinkUrl));
        Context.Pool.ReturnChildren(_optionPrefab, _optionsParent);
        foreach (var option in page.Options)
        {
            var view = Context.Pool.Retrieve(_optionPrefab, _optionsParent)!;
            view.Init(option, option.OptionKey == chosen, page.Category == PageCategory.Options ? () => vote(option.OptionKey) : null);
            if (page.Category == PageCategory.Results) view.ShowShare(ShareOf(option));
        }
    }

    /// <summary>
    /// Fades the description in once that of the last page is gone. The answers below aren't delayed: both pages may have the same.
    /// </summary>
    public void TurnWords() => _words.FadeIn(CrossFader.FadeTime / 2).Delay(CrossFader.TurnDelay);

    float? ShareOf(QuestionDefinition option)
    {
        var votes = Context.GetModel<IQuestionnaireModel>().GetVotes(option.Id) ?? [];
        int total = votes.Sum(static one => one.Votes);
        return total > 0 ? (float)votes.FirstOrDefault(one => one.Key == option.OptionKey).Votes / total : null;
    }
}

public sealed class VotingOptionView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _image = null!;
    [Wire] SceneObject _chosenMark = null!;
    [Wire] Button _button = null!;
    [Wire] Slider _share = null!;
    [Wire] Text _name = null!, _shareText = null!;

    public void Init(QuestionDefinition option, bool isChosen, Action? onClicked)
    {
        Context.Assets.LoadSprite(_image, option);
        _name.Value = $"vote.{option.Id}.{option.OptionKey}".Translate();
        _chosenMark.Active = isChosen;
        _button.SetOnClickListener(() => onClicked?.Invoke());
        _share.SetActive(false);
    }

    /// <summary>Shows the option's share of all votes. Null stands for no votes and gives an empty bar.</summary>
    public void ShowShare(float? share)
    {
        _share.SetActive(true);
        (_share.Value, _shareText.Value) = (share ?? 0, $"{share:P0}");
    }
}
