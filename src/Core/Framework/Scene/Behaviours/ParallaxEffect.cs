namespace Utils;

/// <summary>
/// Moves background layers together with scrolled content. The nearest layer moves by two thirds of the distance, the next by a half, then
/// by a third and so on.
/// </summary>
public sealed class ParallaxEffect : Behaviour
{
    const float NearestShare = 1 / 1.5f;

    /// <summary>The distance that the content moves when it is scrolled from one end to the other.</summary>
    [Wire] int _widthLimit = 2000;

    [Wire] ScrollView _scrollRect = null!;

    /// <summary>The background layers, the nearest first.</summary>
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
