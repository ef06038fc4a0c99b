namespace Utils.Extensions;

public static class WeakReferenceExtensions
{
    public static T? GetTargetOrNull<T>(this WeakReference<T> weakReference) where T : class =>
        weakReference.TryGetTarget(out var target) ? target : null;
}
