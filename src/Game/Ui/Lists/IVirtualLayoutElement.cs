namespace Utils.Layout.VirtualLayout;

/// <summary>Tells that a shown item has another size now.</summary>
public delegate void DvlElementSizeChanged<in T>(T data, Vector2 size);

/// <summary>The visual of an item in a list: a component on the root of its template.</summary>
public interface IVirtualLayoutElement<in T>
{
    void Init(T data);

    /// <summary>Whether this template can show the item. A list uses the first one that can.</summary>
    bool IsHandled(T data);

    Component Component { get; }
}

/// <summary>A visual whose size depends on the item that it shows.</summary>
public interface IVirtualLayoutDynamicElement<T> : IVirtualLayoutElement<T>
{
    void SetSizeChangedCallback(DvlElementSizeChanged<T> callback) { }

    /// <summary>Returns the size that the visual would have. It is called on a hidden instance, before the item comes into view.</summary>
    Vector2 GetSize(T data);
}

/// <summary>Something that can do its slow work before it is first seen.</summary>
public interface IPrewarmable
{
    void Prewarm();
}
