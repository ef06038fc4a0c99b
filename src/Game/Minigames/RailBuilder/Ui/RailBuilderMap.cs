using Corvane.Qorin.Utils;
using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <summary>One stage on the line: complete, next or locked.</summary>
public sealed class RailBuildProgressionStage : Behaviour
{
    [Wire] BasicUIStateManager _looks = new();
    [Wire] Text _number = null!;

    public void Init(int index, int done)
    {
        _number.Value = $"{index + 1}";
        _looks.ChangeState(index < done ? "Complete" : index == done ? "Next" : "Locked");
    }
}

/// <summary>The stages of a batch from left to right, joined by rails, with a train on the last that was won.</summary>
public sealed class RailBuilderMap : OrvelKestraBehavior<PresentationContext>
{
    const float Middle = 0.5f, LeastSwing = 0.12f, UnbuiltAlpha = 0.55f, RideDelay = 0.6f;

    /// <summary>How far before the last station the train stops, so that the station stays visible.</summary>
    const float Platform = 150;

    /// <summary>
    /// The greatest height that the line takes up. In a tall window it would otherwise lead over the road and its houses.
    /// </summary>
    const float Highest = 360;

    [Wire] UiRect _generatedRails = null!, _generatedStationsArea = null!, _trainIcon = null!;
    [Wire] RailBuildProgressionStage _stagePrefab = null!;
    [Wire] CanvasGroup _railPrefab = null!;
    [Wire] float _trainAnimationSpeed = 300;

    Tween? _ride;

    /// <param name="seed">The same one always gives the same line.</param>
    /// <param name="animate">Whether the train comes from the previous stage.</param>
    public void Init(RailBuilderBatchData batch, string seed, bool animate)
    {
        int count = batch.Stages.Count, done = batch.IsComplete ? count : batch.CurrentStageIndex;
        var points = Enumerable.Range(0, count + 2).Select(i => PointOf(i, count + 1, seed)).ToList();
        Context.Pool.ReturnChildren(_railPrefab, _generatedRails);
        Context.Pool.ReturnChildren(_stagePrefab, _generatedStationsArea);
        for (int i = 0; i <= count; i++) CreateRail(points[i], points[i + 1], isBuilt: i <= done);
        for (int i = 0; i < count; i++)
        {
            var stage = Context.Pool.Retrieve(_stagePrefab, _generatedStationsArea)!;
            stage.Object.Rect!.AnchoredPosition = points[i + 1];
            stage.Init(i, done);
        }
        points[^1] -= Vector2.Normalize(points[^1] - points[^2]) * Platform;
        int goal = batch.IsComplete ? count + 1 : done;
        Ride(points, animate ? Math.Max(0, done - 1) : goal, goal);
    }

    /// <summary>Returns a point of the line, which swings up and down between its two ends. These lie in the middle.</summary>
    Vector2 PointOf(int index, int last, string seed)
    {
        float chance = (uint)$"{index},{seed},{index}".GetDeterministicHashCode() % 1000 / 1000f;
        float swing = index == 0 || index == last ? 0 : float.Lerp(LeastSwing, Middle, chance) * (index % 2 == 0 ? -1 : 1);
        var area = _generatedStationsArea.Size;
        return new Vector2((float)index / last - Middle, swing) * area with { Y = MathF.Min(area.Y, Highest) };
    }

    void CreateRail(Vector2 a, Vector2 b, bool isBuilt)
    {
        var rail = Context.Pool.Retrieve(_railPrefab, _generatedRails)!;
        var rect = rail.Object.Rect!;
        rail.Alpha = isBuilt ? 1 : UnbuiltAlpha;
        rect.AnchoredPosition = (a + b) / 2;
        rect.SetSize(Axis.Horizontal, Vector2.Distance(a, b));
        rect.LocalEuler = new(0, 0, float.RadiansToDegrees(MathF.Atan2(b.Y - a.Y, b.X - a.X)));
    }

    void Ride(List<Vector2> points, int from, int to)
    {
        _ride?.Kill();
        _trainIcon.AnchoredPosition = points[from];
        if (from == to) return;
        _ride = Tween.Value(
                points[from], points[from + 1], Vector2.Distance(points[from], points[from + 1]) / _trainAnimationSpeed,
                point => _trainIcon.AnchoredPosition = point)
            .Ease(Ease.SineInOut).Delay(RideDelay).Done(() => Ride(points, from + 1, to)).On(this);
    }
}
