namespace Hollowmere.Ui;

/// <summary>A swarm of pictures of one item, on its way to a counter.</summary>
public sealed class AnimatedItemView : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The height that the amount needs above the place where the swarm begins.</summary>
    const float RoomForAmount = 114;

    /// <summary>How long the swarm takes to turn to another counter, in seconds.</summary>
    const float TurnTime = 0.15f;

    /// <summary>The share of the flight during which the pictures set off, one after another.</summary>
    const float SetOffShare = 0.3f;

    [Wire] AdjustableSourceTargetAnimComponent _swarm = null!;

    /// <summary>Where the pictures land. It lies on the counter, and moves when the swarm turns to another one.</summary>
    [Wire] UiRect _landing = null!;
    [Wire] Text _amountText = null!;
    [Wire, Plays("Collect End", Reports = "OnCollected")] MotionGraph _rivu = null!;
    [Wire] int _maxImages = 25;

    /// <summary>Null once the swarm has landed.</summary>
    ItemAnimationData? _data;
    Action? _onCompleted;

    Vector3 Target => _data!.Target.GetTransform(_data.Item).Position;

    public void InitImages() => _swarm.CreateCopies(_maxImages);

    public void Init(ItemAnimationData data, float animationLength, Action? onCompleted)
    {
        (_data, _onCompleted) = (data, onCompleted);
        Transform.Position = data.SourcePosition;
        _landing.Position = Target;
        _amountText.Value = $"{data.Item.Amount:N0}x";
        _amountText.SetActive(data.ShowCount && data.Item.Amount > 1);
        float room = Transform.Parent is UiRect layer ? layer.Rect.Max.Y - Transform.LocalPosition.Y : RoomForAmount;
        _rivu.Listen("OnCollected", OnCollected, alone: true);
        _rivu.SetVariable("duration", animationLength);
        _rivu.SetVariable("amount_side", room < RoomForAmount ? -1 : 1);
        _rivu.StopAndSendEvent("Collect");
        SendImages(data.Item, animationLength);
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
        Tween.Value(_landing.Position, Target, TurnTime, place => _landing.Position = place).On(this);
    }

    void SendImages(Item item, float animationLength)
    {
        var images = _swarm.Spawn(Math.Min(item.Amount, _maxImages));
        string? sprite = item.GetVisuals(Context).SpriteId;
        foreach (var image in images) Context.Assets.LoadSprite(image, sprite);
        _swarm.DelaySpawnObject = animationLength * SetOffShare / images.Count;
        _swarm.Play();
    }

    void OnCollected()
    {
        _data = null;
        _rivu.Unlisten("OnCollected");
        _onCompleted?.Invoke();
    }
}
