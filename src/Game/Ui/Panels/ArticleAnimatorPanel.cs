namespace Hollowmere.Ui;

/// <summary>Comes up above where goods fly into the warehouse, counts what is there and goes again.</summary>
public sealed class ArticleAnimatorPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ArticleCount _countPrefab = null!;

    /// <summary>The warning, alone.</summary>
    [Wire] UiRect _warehouseFullHolder = null!;
    [Wire] float _closeDelay = 0.5f;
    [Wire, Plays("Open Close", Reports = "OnClosed")] MotionGraph _rivu = null!;

    /// <summary>Side by side for what flies at the same time; all that takes room has one.</summary>
    readonly List<ArticleCount> _counts = [];
    Tween? _closing;
    bool _isShown;

    public void AnimateArticleCount(Article article, Vector3 targetPos, float startDelay, float animationLength)
    {
        var definition = Context.Definitions.Get<ArticleDefinition>(article.Id);
        var warehouse = Context.GetModel<IWarehouseModel>();
        bool takesRoom = definition.Category != ArticleCategory.Special;
        int after = takesRoom ? warehouse.Occupancy : warehouse.GetAmount(article.Id);
        if (after < article.Amount && !takesRoom) return;
        Show(targetPos, isWarning: false, startDelay + 2 * animationLength);
        CountOf(takesRoom ? 0 : article.Id)
            .Await(definition, article.Amount, after, takesRoom ? warehouse.Capacity : 0, startDelay + animationLength, animationLength);
    }

    public void ShowWarehouseFullWarning(Vector3 targetPos, float animationLength) => Show(targetPos, isWarning: true, animationLength);

    protected override void WhenCreated() => _rivu.Listen("OnClosed", () => Object.Active = false);
    protected override void WhenEnabled() => RegisterEvent<PopupEvents.OnPopupOpening>(OnPopupOpening);

    /// <summary>The player has turned to something else, which may show the final number already.</summary>
    void OnPopupOpening(PopupEvents.OnPopupOpening e) => Close();

    void Show(Vector3 targetPos, bool isWarning, float seconds)
    {
        _closing?.Kill();
        if (!_isShown || isWarning)
        {
            Context.Pool.Return(_counts, _countPrefab);
            _counts.Clear();
        }
        _warehouseFullHolder.SetActive(isWarning);
        Object.Active = true;
        Transform.Position = targetPos;
        if (!_isShown) _rivu.StopAndSendEvent("Open");
        _isShown = true;
        _closing = Tween.Value(0, 1, seconds + _closeDelay, static _ => { }).On(this).Done(Close);
    }

    ArticleCount CountOf(int articleId)
    {
        if (_counts.Find(one => one.ArticleId == articleId) is { } known) return known;
        var count = Context.Pool.Retrieve(_countPrefab, Transform)!;
        count.Init(articleId);
        _counts.Add(count);
        return count;
    }

    void Close()
    {
        if (_isShown) _rivu.StopAndSendEvent("Close");
        _isShown = false;
    }
}

/// <summary>How much there is of one article, or how full the warehouse is, but for what still flies.</summary>
public sealed class ArticleCount : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _articleImage = null!;
    [Wire] Text _amountText = null!;

    Tween? _counting;
    int _shown, _after;

    /// <summary>0 for the warehouse.</summary>
    public int ArticleId { get; private set; }

    public void Init(int articleId)
    {
        _counting?.Kill();
        (ArticleId, _shown, _after) = (articleId, 0, 0);
    }

    /// <summary>Several may be on their way: the model held the amount already when it was asked for an earlier one, or has grown by it since.</summary>
    public void Await(ArticleDefinition article, int amount, int after, int capacity, float delay, float length)
    {
        Context.Assets.LoadSprite(_articleImage, article);
        int before = Math.Max(0, _shown + after - _after - amount);
        _after = after;
        SetNumbers(before);
        _counting?.Kill();
        _counting = Tween.Value(before, after, length, value => SetNumbers((int)MathF.Round(value))).Delay(delay).On(this);

        void SetNumbers(int number)
        {
            _shown = number;
            _amountText.Value = capacity == 0 ? $"{number:N0}" : $"{number:N0}/{capacity:N0}";
        }
    }
}
