/*
 * Compares motions with what surrounds them and reports each mismatch at the element of the added
 * object. CheckMotions hands every MotionGraph in a member with a PlaysAttribute to CheckGraph,
 * and for a MotionPlayer also looks up the objects its steps name.
 */
namespace Engine;

/// <summary>
/// Checks motions: whether they answer the events that code sends and report those it waits for, and whether the objects that they move
/// exist.
/// </summary>
sealed partial class Reader
{
    void CheckMotions(Added added)
    {
        foreach (var member in WireType.Of(added.Owner.GetType()).Members)
        {
            if (member.Plays is { } plays && member.Get(added.Owner) is MotionGraph graph) CheckGraph(added, member, plays, graph);
        }
        if (added.Owner is not MotionPlayer player) return;
        foreach (string name in player.All.SelectMany(motion => Steps.All(motion.Parts)).Select(step => step.Of).Distinct())
        {
            // An empty name or one that starts with $ is not looked up. Distinct above keeps a
            // missing object from being reported once per step.
            if (name is not ("" or ['$', ..]) && player.Nearest(name) == null)
                Problem(added.At, $"its motions move '{name}', and no object is called so");
        }
    }

    /// <summary>
    /// Events must match names of motions, while reports may come from any motion of the graph.
    /// </summary>
    void CheckGraph(Added added, WireMember member, PlaysAttribute plays, MotionGraph graph)
    {
        HashSet<string> answers = [.. graph.All.Select(motion => motion.Name)];
        HashSet<string> reports = [.. graph.All.SelectMany(motion => motion.Reports)];
        foreach (string name in Values.Words(plays.Events).Where(name => !answers.Contains(name)))
            Problem(added.At, $"{member.Written} has no motion for '{name}', which is sent to it.{Suggestion.For(name, answers)}");
        foreach (string name in Values.Words(plays.Reports).Where(name => !reports.Contains(name)))
            Problem(added.At, $"{member.Written} never reports '{name}', which is waited for.{Suggestion.For(name, reports)}");
    }
}
