/*
 * Writes a text or sprite directly into a component found through the target, with no track or
 * claim, so nothing is blended.
 */
namespace Engine;

/// <summary>Sets properties that are no numbers: texts and sprites.</summary>
static class NonNumericProperties
{
    public static void Set(SceneObject target, string what, string value)
    {
        // Each name other than "text" counts as a sprite; an empty value clears it without
        // loading.
        if (what == "text") Part<Text>(target).Value = value;
        else Part<Image>(target).Sprite = value == "" ? null : Assets.Load<Sprite>(value);
    }

    static T Part<T>(SceneObject target) where T : Component =>
        target.GetInChildren<T>(inactive: true) ?? throw new FormatException($"'{target.Name}' has no {typeof(T).Name}");
}
