namespace Corvane.Common.UxLibrary;

/// <summary>
/// Sends copies of a picture from one object to another. How they fly is up to the motion of its graph. The copies are kept for the next
/// flight.
/// </summary>
public abstract class BaseSourceTargetAnimComponent : Behaviour
{
    readonly List<Image> _copies = [];

    [Wire] UiRect _sourceObject = null!, _targetObject = null!, _parentSpawnedObjects = null!;
    [Wire] Image _spawnReferenceObject = null!;
    [Wire, Plays(RivuEventNames.PLAY_VFX_ANIMATION)] MotionGraph _rivuController = null!;

    /// <summary>The time between the start of one copy and that of the next, in seconds.</summary>
    [Wire]
    public float DelaySpawnObject { get; set; }

    /// <summary>Shows as many copies as will fly, and returns them, so that they can get their picture.</summary>
    public IReadOnlyList<Image> Spawn(int count)
    {
        CreateCopies(count);
        for (int i = 0; i < _copies.Count; i++) _copies[i].SetActive(i < count);
        return _copies[..count];
    }

    /// <summary>Creates copies in advance.</summary>
    public void CreateCopies(int count)
    {
        while (_copies.Count < count) _copies.Add(Clone(_spawnReferenceObject, _parentSpawnedObjects));
    }

    public void Play()
    {
        foreach (var copy in _copies.Where(static copy => copy.Object.Active)) Adjust(copy.Transform);
        _rivuController.Send(RivuEventNames.PLAY_VFX_ANIMATION, new FlowData(this)
        {
            ["sourceObject"] = _sourceObject,
            ["targetObject"] = _targetObject,
            ["parentSpawnedObjects"] = _parentSpawnedObjects,
            ["delaySpawnObject"] = DelaySpawnObject,
        });
    }

    /// <summary>Prepares a copy for its flight.</summary>
    protected abstract void Adjust(Transform copy);
}

/// <summary>Gives each copy an angle and a size of its own. If both ends of a range are equal, all copies get the same.</summary>
public sealed class AdjustableSourceTargetAnimComponent : BaseSourceTargetAnimComponent
{
    /// <summary>The range from which each copy gets its angle, in degrees.</summary>
    [Wire] float _minRotationValue, _maxRotationValue;

    /// <summary>The range from which each copy gets its scale; 1 is the size of the copied picture.</summary>
    [Wire] float _minScaleValue = 1, _maxScaleValue = 1;

    protected override void Adjust(Transform copy)
    {
        copy.LocalEuler = new(0, 0, Rng.Range(_minRotationValue, _maxRotationValue));
        copy.LocalScale = new(Rng.Range(_minScaleValue, _maxScaleValue));
    }
}
