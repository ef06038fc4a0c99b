/*
 * Counts down a wait each frame and, once it has run out, moves on to the next sprite, going
 * through the sequences in turn and then starting again. The outgoing sprite stays visible on
 * _last while Target fades in with the new one.
 */
namespace Hollowmere.World;

/// <summary>Shows one picture after the other, endlessly. Each fades in over the last one.</summary>
public sealed class AnimatedScreenBehaviour : Behaviour
{
    /// <summary>How long a picture takes to fade in, in seconds.</summary>
    const float FadeTime = 0.5f;

    [Wire] Image _last = null!;

    [Wire]
    public Image Target { get; private set; } = null!;
    [Wire]
    public List<SpriteSequence> Sequences { get; private set; } = [];

    int _currentSequence, _currentSprite;
    float _waitTime, _age = FadeTime;

    protected override void EveryFrame()
    {
        _waitTime -= Clock.Delta;
        if (_waitTime <= 0 && Sequences.Count > 0) ShowNext();
        // Runs after ShowNext, so a new sprite is already nearly transparent in the frame that
        // sets it; 0.1 s into the fade its opacity is 0.2.
        if (_age < FadeTime) Target.Color = Color.White.Fade(Math.Min(1, (_age += Clock.Delta) / FadeTime));
    }

    void ShowNext()
    {
        if (++_currentSprite >= Sequences[_currentSequence].Sprites.Count)
            (_currentSequence, _currentSprite) = ((_currentSequence + 1) % Sequences.Count, 0);
        _last.Sprite = Target.Sprite;
        _age = 0;
        Target.Sprite = Sequences[_currentSequence].Sprites[_currentSprite];
        _waitTime = Sequences[_currentSequence].DelayBetweenFrames;
    }

    [Wire]
    public sealed class SpriteSequence
    {
        public List<Sprite> Sprites { get; private set; } = [];
        public float DelayBetweenFrames { get; private set; }
    }
}
