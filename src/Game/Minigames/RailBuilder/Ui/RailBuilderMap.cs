using Corvane.Qorin.Utils;
using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <summary>A station of the line, which stands for a stage: complete, next or locked.</summary>
public sealed class RailBuildProgressionStage : Behaviour
{
    [Wire] BasicUIStateManager _looks = new();
    [Wire] Text _number = null!;

    public void Init(int index, int done)
    {
        _number.Value = $"{index + 1}";
        _looks.Initialize(index < done ? "Complete" : index == done ? "Next" : "Locked");
    }
}

/// <summary>
/// Draws the stages of a batch as stations of a railway line, from left to right. A train stands at the last stage that was won.
/// </summary>
public sealed class RailBuilderMap : OrvelKestraBehavior<PresentationContext>
{
    const float UnbuiltAlpha = 0.55f, RideDelay = 0.6f;

    /// <summary>
    /// How far before the end of the line the train stops, so that it doesn't hide the station there. Stages keep at least this distance
    /// from both ends.
    /// </summary>
    const float Platform = 150;

    /// <summary>
    /// The greatest height that the line may take up. In a tall window, it would otherwise cross the road and the houses of the background.
    /// </summary>
    const float Highest = 360;

    [Wire] UiRect _generatedRails = null!, _generatedStationsArea = null!, _trainIcon = null!;
    [Wire] RailBuildProgressionStage _stagePrefab = null!;
    [Wire] CanvasGroup _railPrefab = null!;
    [Wire] float _trainAnimationSpeed = 300, _minStageSeparationDistance = 200;

    Tween? _ride;

    /// <param name="seed">Decides where the stages are. The same seed always gives the same line.</param>
    /// <param name="animate">Whether the train comes from the previous stage.</param>
    public void Init(RailBuilderBatchData batch, string seed, bool animate)
    {
        int count = batch.Stages.Count, done = batch.IsComplete ? count : batch.CurrentStageIndex;
        var (end, area) = (new Vector2(_generatedStationsArea.Size.X / 2, 0), _generatedStationsArea.Size);
        area = new(area.X - 2 * Platform, MathF.Min(area.Y, Highest));
        List<Vector2> points = [-end, .. Scatter(count, area, seed), end];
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

    /// <summary>
    /// Returns random points of an area around the origin from left to right, as far from each other as there is room.
    /// </summary>
    List<Vector2> Scatter(int count, Vector2 area, string seed)
    {
        int draws = 0;
        var points = new List<Vector2>();
        while (points.Count < count)
        {
            var best = Vector2.Zero;
            float apart = -1, enough = _minStageSeparationDistance;
            for (int tries = 1; apart < enough && enough > 1; tries++)
            {
                if (tries % (4 * count + 1) == 0) enough *= 0.75f;
                var point = new Vector2(Draw(), Draw()) * area;
                float distance = points.Select(other => Vector2.Distance(other, point)).DefaultIfEmpty(float.MaxValue).Min();
                if (distance > apart) (best, apart) = (point, distance);
            }
            points.Add(best);
        }
        return [.. points.OrderBy(static point => point.X)];

        float Draw() => (uint)$"{++draws},{seed},{draws}".GetDeterministicHashCode() % 1000 / 1000f - 0.5f;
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
