namespace Hollowmere.Ui;

/// <summary>Appears above the place where goods fly into the warehouse, counts how full the warehouse is, and disappears again.</summary>
public sealed class ArticleAnimatorPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _occupancyText = null!;
    [Wire] Image _articleImage = null!;
    [Wire] Stylesheet _stylesheet = null!;

    /// <summary>Only visible while the panel warns that the warehouse is full.</summary>
    [Wire] UiRect _warehouseFullHolder = null!;
    [Wire] float _closeDelay = 0.5f;
    [Wire, Plays("Open Close", Reports = "OnClosed")] MotionGraph _rivu = null!;

    Tween? _counting;
    bool _isShown;
    Vector3 _place;

    /// <summary>The item that is counted; empty while the panel shows the warning.</summary>
    Item _item;

    public void AnimateArticleCount(Article article, Vector3 targetPos, float startDelay, float animationLength)
    {
        var definition = Context.Definitions.Get<ArticleDefinition>(article.Id);
        var warehouse = Context.GetModel<IWarehouseModel>();
        bool takesRoom = definition.Category != ArticleCategory.Special;
        int after = takesRoom ? warehouse.Occupancy : warehouse.GetAmount(article.Id), before = after - article.Amount;
        if (before < 0 && !takesRoom) return;
        Context.Assets.LoadSprite(_articleImage, definition);
        _item = article;
        Show(targetPos, TextColor.Light, isWarning: false);
        AnimateNumbersAndClose(Math.Max(0, before), after, takesRoom ? warehouse.Capacity : 0, startDelay, animationLength);
    }

    public void ShowWarehouseFullWarning(Vector3 targetPos, float animationLength)
    {
        _occupancyText.Value = "GUI090".Translate();
        _item = default;
        Show(targetPos, TextColor.Error, isWarning: true);
        CloseAfter(_closeDelay + animationLength);
    }

    /// <summary>Moves the panel to where its goods would fly now. If they have a counter of their own there, the panel closes.</summary>
    public void FindTarget()
    {
        if (!_isShown || Context.ItemAnimator.GetTarget(_item) is not { } target) return;
        if (target.IsGeneric()) MoveTo(target.GetTransform().Position);
        else Close();
    }

    protected override void WhenCreated() => _rivu.Listen("OnClosed", OnClosed);

    /// <summary>Closes the panel when a popup or a tour of the camera begins, since these may already show the final number.</summary>
    protected override void WhenEnabled()
    {
        RegisterEvent<PopupEvents.OnPopupOpening>(_ => Close());
        RegisterEvent<OnCinematicStartedEvent>(_ => Close());
    }

    void Show(Vector3 targetPos, string color, bool isWarning)
    {
        _counting?.Kill();
        _occupancyText.Color = _stylesheet.GetColor(color);
        _warehouseFullHolder.SetActive(isWarning);
        _articleImage.SetActive(!isWarning);
        Object.Active = true;
        MoveTo(targetPos);
        if (_isShown) return;
        (_isShown, _place) = (true, targetPos);
        Open();
    }

    /// <summary>Lets the panel disappear at its old place and appear at the new one.</summary>
    void MoveTo(Vector3 place)
    {
        if (!_isShown || _place == place) return;
        _place = place;
        _rivu.StopAndSendEvent("Close");
    }

    void Open()
    {
        Transform.Position = _place;
        _rivu.StopAndSendEvent("Open");
    }

    void OnClosed()
    {
        if (_isShown) Open();
        else Object.Active = false;
    }

    /// <summary>Starts to count when the goods land, then closes the panel.</summary>
    void AnimateNumbersAndClose(int before, int after, int capacity, float startDelay, float length)
    {
        SetNumbers(before, capacity);
        _counting = Tween.Value(before, after, length, value => SetNumbers((int)MathF.Round(value), capacity))
            .Delay(startDelay + length).Done(() => CloseAfter(_closeDelay)).On(this);
    }

    /// <summary>
    /// Closes the panel after a delay. The delay is measured in frame time, like the flight of the goods: on a slow machine, the panel
    /// would otherwise be gone before they land.
    /// </summary>
    void CloseAfter(float seconds) => _counting = Tween.Wait(seconds).Done(Close).On(this);

    void SetNumbers(int occupancy, int capacity) =>
        _occupancyText.Value = capacity == 0 ? $"{occupancy:N0}" : $"{occupancy:N0}/{capacity:N0}";

    void Close()
    {
        if (_isShown) _rivu.StopAndSendEvent("Close");
        _isShown = false;
    }
}
