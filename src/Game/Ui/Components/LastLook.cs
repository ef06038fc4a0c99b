namespace Hollowmere.Ui;

/// <summary>Fades away in front of a group with what that showed last: the group can show something else at once.</summary>
public sealed class LastLook : Behaviour
{
    public const float FadeTime = 0.15f;

    CanvasGroup? _picture;
    Tween? _fading, _coming;

    /// <summary>Whose it is, where that has asked for one.</summary>
    CanvasGroup? _owner;

    /// <summary>In front of all that the parent holds now.</summary>
    public static LastLook In(Transform parent)
    {
        var look = new SceneObject(nameof(LastLook), parent).Add<LastLook>();
        look.Object.Add<LayoutItem>().Ignore = true;                     // a row or a column would move it away from its group
        return look;
    }

    /// <summary>The group's own, beside it: made when it is first needed.</summary>
    public static LastLook Of(CanvasGroup group)
    {
        var parent = group.Transform.Parent!;
        foreach (var other in parent)
            if (other.Get<LastLook>() is { } known && known._owner == group) return known;
        var look = In(parent);
        look._owner = group;
        return look;
    }

    public void Take(CanvasGroup group)
    {
        var picture = _picture ??= Object.Add<CanvasGroup>();
        if (!picture.TryFreeze(group)) return;
        Transform.Position = group.Transform.Position;                   // a still picture stands as its group did, from the middle
        _fading?.Kill();
        picture.Alpha = 1;                                               // the last one has left it at 0
        _fading = Tween.Value(1, 0, FadeTime, alpha => picture.Alpha = alpha).Ease(Ease.QuadInOut).On(this).Done(picture.Thaw);
    }

    /// <summary>For a group without a ground of its own, whose new content would show through the old: it fades in meanwhile.</summary>
    public void Replace(CanvasGroup group) => Replace(group, group);

    /// <summary>For a page full of words: these are gone before others stand in their place, so that one never reads both.</summary>
    public void Turn(CanvasGroup page) => Replace(page, page, delay: FadeTime * 0.75f);

    /// <summary>Where another group comes in the place of one that goes; twice as fast, or what both show would turn pale half-way.</summary>
    public void Replace(CanvasGroup gone, CanvasGroup group, float delay = 0)
    {
        Take(gone);
        _coming?.Kill();
        _coming = group.FadeIn(FadeTime / 2).Delay(delay);
    }

    protected override void WhenDisabled()
    {
        _fading?.Kill();
        _picture?.Thaw();
    }
}
