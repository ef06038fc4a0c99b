/*
 * Resets the parameters of an animator and tests whether it has a given one.
 */
namespace Utils.Extensions;

public static class AnimatorExtensions
{
    public static void ResetParameters(this Animator animator)
    {
        foreach (var parameter in animator.Parameters) animator.Reset(parameter);
    }

    public static bool HasParameter(this Animator animator, string name) => animator.Parameters.Any(parameter => parameter.Name == name);

    /// <summary>
    /// A parameter with the right name but another kind does not count.
    /// </summary>
    public static bool HasParameter(this Animator animator, string name, ParameterKind kind) =>
        animator.Parameters.Any(parameter => parameter.Name == name && parameter.Kind == kind);
}
