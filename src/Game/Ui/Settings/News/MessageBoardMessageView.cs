namespace Hollowmere.Ui;

/// <summary>The open message. Each kind of content that a message can have is shown by a module below this object.</summary>
public sealed class MessageBoardMessageView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _titleText = null!, _dateText = null!;
    [Wire] Image _headerImage = null!;

    readonly List<BoardMessageModule> _modules = [];

    /// <param name="onChanged">Called when the player has claimed the message's reward or answered its vote.</param>
    public void Init(BoardMessage message, Action onChanged)
    {
        (_titleText.Value, _dateText.Value) = (message.TextOf(message.Title), message.DateText());
        _headerImage.SetActive(!string.IsNullOrEmpty(message.HeaderAssetName));
        Context.Assets.LoadSprite(_headerImage, message.HeaderAssetName);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(message, onChanged);
    }
}

/// <summary>Shows one kind of content. It is hidden if the message has none of that kind.</summary>
public abstract class BoardMessageModule : OrvelKestraBehavior<PresentationContext>
{
    protected BoardMessage Message { get; private set; } = null!;
    protected Action OnChanged { get; private set; } = null!;
    protected abstract bool IsNeeded { get; }

    public void Init(BoardMessage message, Action onChanged)
    {
        (Message, OnChanged) = (message, onChanged);
        Object.Active = IsNeeded;
        if (IsNeeded) OnInit();
    }

    protected abstract void OnInit();
}

public sealed class BoardMessageBodyModule : BoardMessageModule
{
    const string Paragraph = "<br><br>";

    [Wire] Text _body = null!;

    protected override bool IsNeeded => true;

    /// <summary>Shows the text. The paragraph with the time left is only there until the player has claimed the gift.</summary>
    protected override void OnInit()
    {
        Unschedule(OnInit);
        var left = TimeSpan.FromTicks(Math.Max(0, (Message.AvailableTo - Context.ServerTime).Ticks));
        _body.Value = Message.TextOf(Message.Body);
        if (Message.MessageType != BoardMessageCategory.Countdown) return;
        if (Message.Claimed)
        {
            _body.Value = string.Join(Paragraph, _body.Value.Split(Paragraph).Where(static text => !text.Contains("{0}", StringComparison.Ordinal)));
            return;
        }
        _body.Value = _body.Value.Replace("{0}", left.FromNow(), StringComparison.Ordinal);
        ScheduleOnce(OnInit, 1);
    }
}

public sealed class BoardMessageMediaModule : BoardMessageModule
{
    [Wire] Image _thumbnailImage = null!;
    [Wire] Button _videoButton = null!;

    protected override bool IsNeeded => Picture != null;

    string? Picture => string.IsNullOrEmpty(Message.MediaThumbnail) ? FindHome(Message.HeaderAssetName) : Message.MediaThumbnail;

    /// <summary>Returns the picture of the writer's home: the first place that has a story with them.</summary>
    string? FindHome(string? speaker)
    {
        int writer = Context.Definitions.Find<ContractorDefinition>(person => person.SpriteId == speaker)?.Id ?? 0;
        return Context.Definitions.Get<JobLocationDefinition>(place => place.ContractorId == writer)
            ?.Find(static place => place.MaxLevel > 0)?.AssetName;
    }

    protected override void OnInit()
    {
        Context.Assets.LoadSprite(_thumbnailImage, Picture);
        _videoButton.SetActive(!string.IsNullOrEmpty(Message.MediaUrl));
        _videoButton.SetOnClickListener(() => Context.CommonApplication!.Backend.ShowPage(Message.MediaUrl));
    }
}

public sealed class BoardMessageRewardModule : BoardMessageModule
{
    /// <summary>
    /// The views of a single gift, which is as high as the picture, and of several, which leave room for the button below them.
    /// </summary>
    [Wire] RewardView _gift = null!, _gifts = null!;
    [Wire] Button _button = null!;
    [Wire] SceneObject _claimedHolder = null!;
    [Wire] CanvasGroup _answer = null!;

    protected override bool IsNeeded => !Message.Reward.IsEmpty() && Message.QuestionnaireId == 0;

    protected override void OnInit()
    {
        bool isSingle = Message.Reward.Count() == 1;
        _gift.Init(isSingle ? Message.Reward : default);
        _gifts.Init(isSingle ? default : Message.Reward);
        _claimedHolder.Active = Message.Claimed;
        _button.SetActive(!Message.Claimed);
        _button.SetOnClickListener(OnClaimClicked);
    }

    void OnClaimClicked()
    {
        Context.ProcessCommand(new ClaimMessageRewardInput(Message.Id));
        _answer.CrossFade();
        if (Message.Claimed)
        {
            _gift.AnimateArticles();
            _gifts.AnimateArticles();
        }
        else Context.ItemAnimator.ShowWarehouseFullWarning();
        OnChanged();
    }
}

public sealed class BoardMessageVotingModule : BoardMessageModule
{
    [Wire] Button _button = null!;
    [Wire] SceneObject _finishedHolder = null!;
    [Wire] CanvasGroup _answer = null!;

    protected override bool IsNeeded => Message.QuestionnaireId != 0;

    protected override void OnInit()
    {
        _finishedHolder.Active = Context.GetModel<IQuestionnaireModel>().IsAnswered(Message.QuestionnaireId);
        _button.SetActive(!_finishedHolder.Active);
        _button.SetOnClickListener(() => Context.Popups.Open(new QuestionnaireParameters(Message.QuestionnaireId)));
    }

    protected override void WhenEnabled() => RegisterEvent<QuestionnaireEvents.OnQuestionnaireAnswered>(_ =>
    {
        _answer.CrossFade();
        OnChanged();
    });
}

public sealed class BoardMessageWebsiteModule : BoardMessageModule
{
    [Wire] Text _websiteText = null!;
    [Wire] Button _websiteButton = null!;

    protected override bool IsNeeded => Message.HasWebsite();

    protected override void OnInit()
    {
        _websiteText.Value = Message.TextOf(Message.WebsiteButtonTitle);
        var backend = Context.CommonApplication!.Backend;
        _websiteButton.SetOnClickListener(() =>
            backend.ShowPage(backend.GetUrl(Message.WebsiteUrl!) is { Length: > 0 } known ? known : Message.WebsiteUrl));
    }
}
