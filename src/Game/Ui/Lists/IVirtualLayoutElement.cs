namespace Utils.Layout.VirtualLayout;

/// <summary>Tells that a shown item has another size now.</summary>
public delegate void DvlElementSizeChanged<in T>(T data, Vector2 size);

/// <summary>What shows an item of a list: a component on the root of its template.</summary>
public interface IVirtualLayoutElement<in T>
{
    void Init(T data);

    /// <summary>The first template of a list that handles an item shows it.</summary>
    bool IsHandled(T data);

    Component Component { get; }
}

/// <summary>One whose size depends on what it shows.</summary>
public interface IVirtualLayoutDynamicElement<T> : IVirtualLayoutElement<T>
{
    void SetSizeChangedCallback(DvlElementSizeChanged<T> callback) { }

    /// <summary>The size that it would have; asked of a hidden instance before the item is seen.</summary>
    Vector2 GetSize(T data);
}

/// <summary>Something that can do its slow work before it is first seen.</summary>
public interface IPrewarmable
{
    void Prewarm();
}
