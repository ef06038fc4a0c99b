namespace Hollowmere.Ui;

/// <summary>Leafs through pictures for ever.</summary>
public sealed class AnimatedScreenBehaviour : Behaviour
{
    [Wire] Image _target = null!;
    [Wire] List<SpriteSequence> _sequences = [];

    int _currentSequence, _currentSprite;
    float _waitTime;

    protected override void EveryFrame()
    {
        _waitTime -= Clock.Delta;
        if (_waitTime > 0 || _sequences.Count == 0) return;
        if (++_currentSprite >= _sequences[_currentSequence].Sprites.Count)
            (_currentSequence, _currentSprite) = ((_currentSequence + 1) % _sequences.Count, 0);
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
