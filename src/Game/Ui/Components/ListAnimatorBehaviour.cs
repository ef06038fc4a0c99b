namespace Utils.Layout.Animators;

/// <summary>
/// Fades the entries of a list in or out, one after another, by motions that all lists share unless the template has others.
/// </summary>
public sealed class ListAnimatorBehaviour : Behaviour
{
    const string SharedMotions = "list", FadedIn = "OnFadedIn", FadedOut = "OnFadedOut";

    [Wire, Plays("FadeIn FadeOut Reset", Reports = $"{FadedIn} {FadedOut}")] MotionGraph? _rivu;
    [Wire] List<ListAnimatorItem> _items = [];

    readonly List<ListAnimatorItem> _dynamicItems = [];
    readonly Queue<ListAnimatorItem> _fadeQueue = [];

    /// <summary>All objects that fade. Some may have returned to their pool meanwhile, from where other views will take them.</summary>
    readonly List<CanvasGroup> _fading = [];

    string _fadeAnimation = "";

    MotionGraph Rivu => _rivu ??= MotionGraph.AddTo(Object, SharedMotions);

    public void FadeIn() => Fade("FadeIn", isFadedIn: false);
    public void FadeOut() => Fade("FadeOut", isFadedIn: true);

    /// <summary>Ends the fade and shows all entries.</summary>
    public void ResetItems()
    {
        Rivu.Stop();
        foreach (var one in _fading)
        {
            if (one.Alive()) Send("Reset", new(one.Object.Rect!, retargetToChildren: false));
        }
        _fading.Clear();
    }

    /// <summary>Adds an entry after those of the template.</summary>
    public void AddDynamic(UiRect? target, bool retargetToChildren)
    {
        if (target.Alive() && !_dynamicItems.Exists(item => item.Transform == target)) _dynamicItems.Add(new(target, retargetToChildren));
    }

    public void ClearDynamic() => _dynamicItems.Clear();

    protected override void WhenDisabled()
    {
        ResetItems();
        Rivu.Unlisten(FadedIn);
        Rivu.Unlisten(FadedOut);
    }

    void Fade(string animation, bool isFadedIn)
    {
        ResetItems();
        Rivu.Listen(FadedIn, FadeNext, alone: true);
        Rivu.Listen(FadedOut, FadeNext, alone: true);
        _fadeAnimation = animation;
        _fadeQueue.Clear();
        foreach (var item in _items.Concat(_dynamicItems).Where(static item => item.Transform.Alive()))
        {
            _fadeQueue.Enqueue(item);
            _fading.AddRange(item.Targets.Select(static target => target.Object.GetOrAddComponent<CanvasGroup>()));
        }
        foreach (var one in _fading) one.Alpha = isFadedIn ? 1 : 0;
        FadeNext();
    }

    void FadeNext()
    {
        if (_fadeQueue.TryDequeue(out var item)) Send(_fadeAnimation, item);
    }

    void Send(string animation, ListAnimatorItem item)
    {
        Rivu.SetVariable("retarget_to_children", item.RetargetToChildren);
        Rivu.Send(animation, new FlowData(item.Transform));
    }
}

[Wire]
public sealed class ListAnimatorItem
{
    public ListAnimatorItem() { }
    public ListAnimatorItem(UiRect transform, bool retargetToChildren) => (Transform, RetargetToChildren) = (transform, retargetToChildren);

    public UiRect Transform { get; private set; } = null!;

    /// <summary>Whether the object's children fade one by one, instead of the object as a whole.</summary>
    public bool RetargetToChildren { get; private set; }

    internal IEnumerable<Transform> Targets => RetargetToChildren ? Transform.GetChildren<Transform>() : [Transform];
}
