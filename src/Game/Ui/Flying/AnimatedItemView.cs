namespace Hollowmere.Ui;

/// <summary>A swarm of one thing's pictures on its way to a counter.</summary>
public sealed class AnimatedItemView : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>What the amount needs above the place where the swarm begins.</summary>
    const float RoomForAmount = 114;

    /// <summary>In which it turns to another counter.</summary>
    const float TurnTime = 0.15f;

    readonly List<Image> _images = [];

    [Wire] Image _imagePrefab = null!;
    [Wire] UiRect _imagesParent = null!;
    [Wire] Text _amountText = null!;
    [Wire, Plays("Collect End", Reports = "OnCollected")] MotionGraph _rivu = null!;
    [Wire] int _maxImages = 25;

    /// <summary>None once it has landed.</summary>
    ItemAnimationData? _data;
    FlowData _flow = new();
    Action? _onCompleted;

    Vector2 Way => _imagesParent.ToLocal(_data!.Target.GetTransform(_data.Item).Position) is var way ? new(way.X, way.Y) : default;

    public void InitImages()
    {
        while (_images.Count < _maxImages) _images.Add(Context.Pool.Retrieve(_imagePrefab, _imagesParent)!);
    }

    public void Init(ItemAnimationData data, float animationLength, Action? onCompleted)
    {
        (_data, _onCompleted) = (data, onCompleted);
        Transform.Position = data.SourcePosition;
        InitImages();
        ShowImages(data.Item);
        _amountText.Value = $"{data.Item.Amount:N0}x";
        _amountText.SetActive(data.ShowCount && data.Item.Amount > 1);
        _rivu.Listen("OnCollected", OnCollected, alone: true);
        float room = Transform.Parent is UiRect layer ? layer.Rect.Max.Y - Transform.LocalPosition.Y : RoomForAmount;
        _flow = new(this)
        {
            ["duration"] = animationLength,
            ["count"] = Math.Min(data.Item.Amount, _maxImages),
            ["target"] = Way,
            ["amount_from"] = new Vector2(0, room < RoomForAmount ? -30 : 30),
            ["amount_to"] = new Vector2(0, room < RoomForAmount ? -84 : 84),
        };
        _rivu.StopAndSendEvent("Collect", _flow);
    }

    /// <summary>Fades where it is, if that is where it flies to.</summary>
    public void EndAt(AnimationTarget target)
    {
        if (_data?.Target == target) _rivu.StopAndSendEvent("End");
    }

    /// <summary>It lands where it would if it set off now. What is spent keeps its way: nobody else takes it.</summary>
    public void FindTarget()
    {
        if (_data is not { } data || !(data.Target.IsGeneric() || data.Target.IsHandled(data.Item))) return;
        if (Context.ItemAnimator.GetTarget(data.Item) is not { } target || target == data.Target) return;
        data.Target = target;
        var flow = _flow;
        Tween.Value(flow.Get<Vector2>("target"), Way, TurnTime, way => flow["target"] = way).On(this);
    }

    void ShowImages(Item item)
    {
        string? sprite = item.GetVisuals(Context).SpriteId;
        for (int i = 0; i < _images.Count; i++)
        {
            _images[i].SetActive(i < item.Amount);
            if (i >= item.Amount) continue;
            Context.Assets.LoadSprite(_images[i], sprite);
            _images[i].Rect.AnchoredPosition = default;
        }
    }

    void OnCollected()
    {
        _data = null;
        _rivu.Unlisten("OnCollected");
        _onCompleted?.Invoke();
    }
}
