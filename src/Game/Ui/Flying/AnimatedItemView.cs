namespace Hollowmere.Ui;

/// <summary>A swarm of pictures of one item, on its way to a counter.</summary>
public sealed class AnimatedItemView : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The height that the amount needs above the place where the swarm begins.</summary>
    const float RoomForAmount = 114;

    /// <summary>How long the swarm takes to turn to another counter, in seconds.</summary>
    const float TurnTime = 0.15f;

    readonly List<Image> _images = [];

    [Wire] Image _imagePrefab = null!;
    [Wire] UiRect _imagesParent = null!;
    [Wire] Text _amountText = null!;
    [Wire, Plays("Collect End", Reports = "OnCollected")] MotionGraph _rivu = null!;
    [Wire] int _maxImages = 25;

    /// <summary>Null once the swarm has landed.</summary>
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

    /// <summary>Lets the swarm fade where it is, if it is flying to this target.</summary>
    public void EndAt(AnimationTarget target)
    {
        if (_data?.Target == target) _rivu.StopAndSendEvent("End");
    }

    /// <summary>
    /// Turns the swarm to where it would land if it set off now. What the player has spent keeps its target, since no other one takes it.
    /// </summary>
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
