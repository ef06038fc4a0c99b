namespace Hollowmere.Ui;

/// <summary>Fades out the last picture of a group in front of the group, which can show something else at once.</summary>
public sealed class CrossFader : Behaviour
{
    public const float FadeTime = 0.15f, TurnDelay = FadeTime * 0.75f;

    CanvasGroup? _picture;
    Tween? _fading, _coming;

    /// <summary>The group to which this fader belongs, if it was created by <see cref="Of"/>.</summary>
    CanvasGroup? _owner;

    /// <summary>Creates a fader in front of everything that the parent contains now.</summary>
    public static CrossFader In(Transform parent)
    {
        var look = new SceneObject(nameof(CrossFader), parent).Add<CrossFader>();
        look.Object.Add<LayoutItem>().Ignore = true;                     // a row or a column would move it away from its group
        return look;
    }

    /// <summary>Returns the fader of a group. It is created beside the group when it is first needed.</summary>
    public static CrossFader Of(CanvasGroup group)
    {
        var parent = group.Transform.Parent!;
        foreach (var other in parent)
            if (other.Get<CrossFader>() is { } known && known._owner == group) return known;
        var look = In(parent);
        look._owner = group;
        return look;
    }

    public void Take(CanvasGroup group)
    {
        var picture = _picture ??= Object.Add<CanvasGroup>();
        if (!picture.TryFreeze(group)) return;
        Transform.Position = group.Transform.Position;                   // the picture is drawn relative to the position of its group
        _fading?.Kill();
        picture.Alpha = 1;                                               // the last fade has left it at 0
        _fading = Tween.Value(1, 0, FadeTime, alpha => picture.Alpha = alpha).Ease(Ease.QuadInOut).On(this).Done(picture.Thaw);
    }

    /// <summary>
    /// Like <see cref="Take"/>, for a group without a background, whose new content would show through the old one: the group fades in at
    /// the same time.
    /// </summary>
    public void Replace(CanvasGroup group) => Replace(group, group);

    /// <summary>
    /// Replaces the text of a page: the old text is gone before the new one appears, so that the player never reads both.
    /// </summary>
    public void Turn(CanvasGroup page) => Replace(page, page, delay: TurnDelay);

    /// <summary>
    /// Fades one group out and another one in. The new group fades in twice as fast, because what both groups show would otherwise turn
    /// pale half-way.
    /// </summary>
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
