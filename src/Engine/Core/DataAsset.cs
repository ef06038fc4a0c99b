namespace Engine;

/// <summary>Settings that content/settings/NAME.xml fills.</summary>
public abstract class DataAsset : EngineObject
{
    protected internal virtual void WhenLoaded() { }
}
