namespace Hollowmere.World;

/// <summary>Shows one picture after the other, endlessly. Each fades in over the last one.</summary>
public sealed class AnimatedScreenBehaviour : Behaviour
{
    /// <summary>Seconds.</summary>
    const float FadeTime = 0.5f;

    [Wire] Image _target = null!, _last = null!;
    [Wire] List<SpriteSequence> _sequences = [];

    int _currentSequence, _currentSprite;
    float _waitTime, _age = FadeTime;

    protected override void EveryFrame()
    {
        _waitTime -= Clock.Delta;
        if (_waitTime <= 0 && _sequences.Count > 0) ShowNext();
        if (_age < FadeTime) _target.Color = Color.White.Fade(Math.Min(1, (_age += Clock.Delta) / FadeTime));
    }

    void ShowNext()
    {
        if (++_currentSprite >= _sequences[_currentSequence].Sprites.Count)
            (_currentSequence, _currentSprite) = ((_currentSequence + 1) % _sequences.Count, 0);
        _last.Sprite = _target.Sprite;
        _age = 0;
        _target.Sprite = _sequences[_currentSequence].Sprites[_currentSprite];
        _waitTime = _sequences[_currentSequence].DelayBetweenFrames;
    }

    [Wire]
    public sealed class SpriteSequence
    {
        public List<Sprite> Sprites { get; private set; } = [];
        public float DelayBetweenFrames { get; private set; }
    }
}
