namespace Hollowmere.Ui;

/// <summary>Shows one kind of content on the pages of a vote that have it.</summary>
public interface IVotingQnPartModule
{
    void Init(VotingPage data, Action stateChanged, VoteForQuestion vote);

    /// <summary>Called when the page appears.</summary>
    void Show();

    /// <summary>Called when the player leaves the page for the next one.</summary>
    void Close();

    /// <summary>Whether the player may go on.</summary>
    bool IsFinished();
}

public sealed class DescriptionPartModule : Behaviour, IVotingQnPartModule
{
    [Wire] Text _descriptionText = null!;
    [Wire] CanvasGroup _words = null!;

    public void Init(VotingPage data, Action stateChanged, VoteForQuestion vote) => _descriptionText.Value = data.DescriptionText ?? "";

    /// <summary>
    /// Fades the description in once that of the last page is gone. The answers below aren't delayed: both pages may have the same.
    /// </summary>
    public void Show() => _words.FadeIn(CrossFader.FadeTime / 2).Delay(CrossFader.TurnDelay);

    public void Close() { }
    public bool IsFinished() => true;
}

/// <summary>A picture, and the way to a film or a web page about it.</summary>
public sealed class MediaPartModule : OrvelKestraBehavior<PresentationContext>, IVotingQnPartModule
{
    [Wire] Image _thumbnail = null!;
    [Wire] Button _videoButton = null!;

    public void Init(VotingPage data, Action stateChanged, VoteForQuestion vote)
    {
        var media = data.Content as VotingMediaContent;
        Context.Assets.LoadSprite(_thumbnail, media?.Thumbnail);
        _videoButton.SetActive(!string.IsNullOrEmpty(media?.LinkUrl));
        _videoButton.SetOnClickListener(() => Context.CommonApplication!.Backend.ShowPage(media!.LinkUrl));
    }

    public void Show() { }
    public void Close() { }
    public bool IsFinished() => true;
}

/// <summary>The answers, of which the player chooses one.</summary>
public sealed class OptionsPartModule : OrvelKestraBehavior<PresentationContext>, IVotingQnPartModule
{
    [Wire] UiRect _optionsParent = null!;
    [Wire] VotingOptionView _optionPrefab = null!;

    readonly List<VotingOptionView> _views = [];
    VotingOptionsContent? _content;
    Action _stateChanged = null!;
    VoteForQuestion _vote = null!;
    int? _chosen;

    public void Init(VotingPage data, Action stateChanged, VoteForQuestion vote) =>
        (_content, _stateChanged, _vote, _chosen) = (data.Content as VotingOptionsContent, stateChanged, vote, null);

    public void Show()
    {
        Context.Pool.ReturnChildren(_optionPrefab, _optionsParent);
        _views.Clear();
        foreach (var option in _content?.Options ?? [])
        {
            _views.Add(Context.Pool.Retrieve(_optionPrefab, _optionsParent)!);
            _views[^1].Init(option, Choose);
        }
    }

    public void Close()
    {
        if (_chosen is { } key) _vote(_content!.QuestionId, key);
    }

    public bool IsFinished() => _chosen != null;

    void Choose(int key)
    {
        _chosen = key;
        foreach (var view in _views) view.Select(view.Key == key);
        _stateChanged();
    }
}

/// <summary>Shows how all players have answered.</summary>
public sealed class ResultsPartModule : OrvelKestraBehavior<PresentationContext>, IVotingQnPartModule
{
    [Wire] UiRect _resultsParent = null!;
    [Wire] VotingResultView _resultPrefab = null!;

    VotingResultsContent? _content;

    public void Init(VotingPage data, Action stateChanged, VoteForQuestion vote) => _content = data.Content as VotingResultsContent;

    public void Show()
    {
        Context.Pool.ReturnChildren(_resultPrefab, _resultsParent);
        var options = _content?.Options ?? [];
        int total = options.Sum(static option => option.Votes);
        foreach (var option in options) Context.Pool.Retrieve(_resultPrefab, _resultsParent)!.Init(option, total);
    }

    public void Close() { }
    public bool IsFinished() => true;
}

public sealed class VotingOptionView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _image = null!;
    [Wire] SceneObject _chosenMark = null!;
    [Wire] Button _button = null!;
    [Wire] Text _name = null!;

    public int Key { get; private set; }

    public void Init(VotingOption option, Action<int> onClicked)
    {
        (Key, _name.Value) = (option.Key, option.Name);
        Context.Assets.LoadSprite(_image, option.Value);
        _button.SetOnClickListener(() => onClicked(option.Key));
        Select(false);
    }

    public void Select(bool isChosen) => _chosenMark.Active = isChosen;
}

/// <summary>An option and its share of all votes, or an empty bar if there are none.</summary>
public sealed class VotingResultView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _image = null!;
    [Wire] Slider _share = null!;
    [Wire] Text _name = null!, _shareText = null!;

    public void Init(VotingOption option, int total)
    {
        float share = total > 0 ? (float)option.Votes / total : 0;
        Context.Assets.LoadSprite(_image, option.Value);
        (_name.Value, _share.Value, _shareText.Value) = (option.Name, share, total > 0 ? $"{share:P0}" : "");
    }
}
