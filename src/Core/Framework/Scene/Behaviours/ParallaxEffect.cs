namespace Utils;

/// <summary>
/// Moves layers behind a scrolled content, the farther the slower: by two thirds of its way, by a half, by a third and so on.
/// </summary>
public sealed class ParallaxEffect : Behaviour
{
    const float NearestShare = 1 / 1.5f;

    /// <summary>The way of a scroll from one end to the other.</summary>
    [Wire] int _widthLimit = 2000;

    [Wire] ScrollView _scrollRect = null!;

    /// <summary>The nearest first.</summary>
    [Wire] List<UiRect> _levels = [];

    float _previousScrollValue;

    protected override void WhenStarted() => _scrollRect.Changed.Add(OnValueChanged);

    protected override void WhenDestroyed() => _scrollRect.Changed.Remove(OnValueChanged);

    void OnValueChanged(Vector2 position)
    {
        float shift = (position.X - _previousScrollValue) * _widthLimit;
        _previousScrollValue = position.X;
        for (int i = 0; i < _levels.Count; i++)
            _levels[i].AnchoredPosition -= new Vector2(shift * (i == 0 ? NearestShare : 1f / (i + 1)), 0);
    }
}
