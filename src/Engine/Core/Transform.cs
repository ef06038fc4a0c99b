/*
 * A node in the tree of places, which stores local values and derives world values through its
 * parents. The world matrix is computed when first read and kept until this node or one above it
 * moves; each such move drops it in the whole subtree and raises Version there. A node without a
 * parent is listed by its scene instead, so SetParent has to update the parent's children, the
 * scene and the cached places together.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Position, rotation and scale of an object relative to its parent. Angles are pitch, heading and roll in degrees.</summary>
public class Transform : Component
{
    readonly List<Transform> _children = [];
    Vector3 _localPosition, _localScale = Vector3.One;
    Quaternion _localRotation = Quaternion.Identity;
    Matrix4x4 _world;
    bool _worldKnown;

    public Transform? Parent { get; private set; }
    public int Count => _children.Count;
    public Transform this[int index] => _children[index];
    public List<Transform>.Enumerator GetEnumerator() => _children.GetEnumerator();

    public int SiblingIndex
    {
        // Without a parent this is the place among the scene's own objects, and 0 if there is no
        // scene either.
        get => Parent?._children.IndexOf(this) ?? Object.Scene?.IndexOf(Object) ?? 0;
        set
        {
            if (Parent == null) Object.Scene?.Place(Object, value);
            if (Parent == null) return;
            Parent._children.Remove(this);
            // The node is already out of the list here, so Count is the last valid place: among
            // three children, 5 becomes 2.
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.ChildrenChanged();
        }
    }

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        // An object that is in no scene yet goes on even if the parent is the same, since it still
        // has to join one.
        if (parent == Parent && Object.Scene != null) return;
        // Read before Detach, because these values depend on the old parent.
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        var old = Object.Scene;
        Detach();
        old?.Drop(Object);
        Parent = parent;
        parent?._children.Add(this);
        parent?.ChildrenChanged();
        if (parent == null) (old ?? Host.Current.Scenes.Active).Take(Object);
        else Object.JoinScene(parent.Object.Scene);
        // Needed even when the local values stay the same: the setters below ignore equal values,
        // and the cached matrix still contains the old parent.
        Moved();
        if (keepWorld) (Position, Rotation, WorldScale) = (position, rotation, scale);
        // Comes last, so that callbacks it sets off find the object in its final place.
        Object.Refresh();
    }

    internal void Detach()
    {
        var old = Parent;
        Parent = null;
        if (old == null) return;
        old._children.Remove(this);
        old.ChildrenChanged();
    }

    /// <summary>Puts a node below another one inside a template.</summary>
    internal void Adopt(Transform child)
    {
        // Links the two nodes and does nothing else: no scene is joined, no cached matrix dropped
        // and no old parent left, so the child must not have one.
        child.Parent = this;
        _children.Add(child);
    }

    [Wire]
    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set { if (_localPosition != value) { _localPosition = value; Moved(); } }
    }
    [Wire]
    public Vector3 LocalScale { get => _localScale; set { if (_localScale != value) { _localScale = value; Moved(); } } }
    [Wire]
    public Quaternion LocalRotation { get => _localRotation; set { if (_localRotation != value) { _localRotation = value; Moved(); } } }

    public virtual Vector3 Position
    {
        get => World.Translation;
        // Goes back through the parent's matrix: below an unrotated parent at x = 10 with scale 2,
        // a world x of 14 becomes a local 2.
        set => LocalPosition = Parent == null ? value : Vector3.Transform(value, Inverse(Parent.World));
    }

    /// <summary>The position; for a rectangle its middle, wherever its pivot is.</summary>
    public virtual Vector3 Center => Position;

    public Quaternion Rotation
    {
        // The right factor of a quaternion product turns first, so the local rotation stands last.
        // Matrices in World are multiplied the other way round.
        get => Parent == null ? _localRotation : Parent.Rotation * _localRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 WorldScale
    {
        // Multiplied axis by axis without regard to rotation, so it can differ from World below a
        // turned parent with uneven scale.
        get => Parent == null ? _localScale : Parent.WorldScale * _localScale;
        set => LocalScale = Parent == null ? value : value / Parent.WorldScale;
    }

    public Vector3 Euler { get => Angles.Of(Rotation); set => Rotation = Angles.Turn(value); }
    public Vector3 LocalEuler { get => Angles.Of(_localRotation); set => LocalRotation = Angles.Turn(value); }
    public Vector3 Forward { get => Vector3.Transform(Vector3.UnitZ, Rotation); set => Rotation = Angles.Look(value, Vector3.UnitY); }
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Transforms points of the object's own space to the world.</summary>
    public Matrix4x4 World
    {
        get
        {
            if (_worldKnown) return _world;
            // Reads the LocalPosition property rather than the field, since a derived class may
            // override it.
            _world = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation)
                * Matrix4x4.CreateTranslation(LocalPosition);
            if (Parent != null) _world *= Parent.World;
            _worldKnown = true;
            return _world;
        }
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, World);
    public Vector3 ToLocal(Vector3 point) => Vector3.Transform(point, Inverse(World));

    /// <summary>Counts changes of the place of this object or of one above it: a cheap way to see that it moved.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// Runs only on the node that was changed; those below get Carried. An override must still
    /// reach Carried, or stale matrices remain.
    /// </summary>
    protected virtual void Moved() => Carried();

    /// <summary>Called when this object or one above it has moved.</summary>
    private protected void Carried()
    {
        _worldKnown = false;
        Version++;
        // The span isn't checked for changes of the list, so nothing called in this loop may add
        // or remove children.
        foreach (var child in CollectionsMarshal.AsSpan(_children)) child.Carried();
    }

    protected virtual void ChildrenChanged() { }

    /// <summary>
    /// A matrix without an inverse, such as one with a scale of 0, gives the identity, which leaves
    /// points as they are.
    /// </summary>
    static Matrix4x4 Inverse(Matrix4x4 of) => Matrix4x4.Invert(of, out var inverse) ? inverse : Matrix4x4.Identity;
}
