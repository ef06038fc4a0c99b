namespace Hollowmere.Ui;

/// <summary>A swarm of one thing's pictures on its way to a counter.</summary>
public sealed class AnimatedItemView : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>What the amount needs above the place where the swarm begins.</summary>
    const float RoomForAmount = 114;

    readonly List<Image> _images = [];

    [Wire] Image _imagePrefab = null!;
    [Wire] UiRect _imagesParent = null!;
    [Wire] Text _amountText = null!;
    [Wire, Plays("Collect End", Reports = "OnCollected")] MotionGraph _rivu = null!;
    [Wire] int _maxImages = 25;

    AnimationTarget? _target;
    Action? _onCompleted;

    public void InitImages()
    {
        while (_images.Count < _maxImages) _images.Add(Context.Pool.Retrieve(_imagePrefab, _imagesParent)!);
    }

    public void Init(ItemAnimationData data, float animationLength, Action? onCompleted)
    {
        (_target, _onCompleted) = (data.Target, onCompleted);
        Transform.Position = data.SourcePosition;
        InitImages();
        ShowImages(data.Item);
        _amountText.Value = $"{data.Item.Amount:N0}x";
        _amountText.SetActive(data.ShowCount && data.Item.Amount > 1);
        _rivu.Listen("OnCollected", OnCollected, alone: true);
        var way = _imagesParent.ToLocal(data.Target.GetTransform(data.Item).Position);
        float room = Transform.Parent is UiRect layer ? layer.Rect.Max.Y - Transform.LocalPosition.Y : RoomForAmount;
        _rivu.StopAndSendEvent("Collect", new(this)
        {
            ["duration"] = animationLength,
            ["count"] = Math.Min(data.Item.Amount, _maxImages),
            ["target"] = new Vector2(way.X, way.Y),
            ["amount_from"] = new Vector2(0, room < RoomForAmount ? -30 : 30),
            ["amount_to"] = new Vector2(0, room < RoomForAmount ? -84 : 84),
        });
    }

    /// <summary>Fades where it is, if that is where it flies to.</summary>
    public void EndAt(AnimationTarget target)
    {
        if (_target == target) _rivu.StopAndSendEvent("End");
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
        _target = null;
        _rivu.Unlisten("OnCollected");
        _onCompleted?.Invoke();
    }
}
