using System.Numerics;
using Utils;
using Utils.Extensions.Math;

namespace Hollowmere.CoreTests;

public sealed class MathTests
{
    [Fact]
    public void Components_are_read_and_written_by_name()
    {
        var v = new Vector3(1, 2, 3);
        Assert.Equal(new Vector3(1, 3, 2), v.XZY());
        v.XZ(new Vector2(7, 8));
        Assert.Equal(new Vector3(7, 2, 8), v);
        v.YZX(new Vector3(1, 2, 3));
        Assert.Equal(new Vector3(3, 1, 2), v);
        Assert.Equal(new Vector4(4), new Vector4(1, 2, 3, 4).WWWW());
    }

    [Fact]
    public void Clamping_takes_crossed_bounds_and_no_number()
    {
        Assert.Equal(new Vector2(5, 1), new Vector2(3, 7).Clamp(5, 1));
        Assert.Equal(new Vector4(0, 0.5f, 1, float.NaN), new Vector4(-0.5f, 0.5f, 1.5f, float.NaN).Clamp01());
    }

    [Fact]
    public void Shapes_intersect_only_where_they_share_room()
    {
        var box = new Bounds(Vector3.Zero, Vector3.One);
        Assert.True(box.Intersect(new Bounds(new(1.5f, 0, 0), Vector3.One), out var shared));
        Assert.Equal(new Bounds(new(0.75f, 0, 0), new(0.25f, 1, 1)), shared);
        Assert.False(box.Intersect(new Bounds(new(2, 0, 0), Vector3.One), out shared));
        Assert.Equal(default, shared);
        Assert.True(new IntRect(0, 0, 10, 10).Intersect(new IntRect(12, 0, -4, 10), out var area));
        Assert.Equal(new IntRect(8, 0, 2, 10), area);
        var grown = new IntBounds(default, new Int3(1, 1, 1));
        grown.Encapsulate(new Int3(-2, 0, 0));
        Assert.Equal(new IntBounds(new Int3(-2, 0, 0), new Int3(3, 1, 1)), grown);
    }

    [Fact]
    public void Lines_cross_unless_they_are_parallel()
    {
        Vector2 at = default;
        float first = 0, second = 0;
        Assert.True(Corvane.MathUtils.LineLineIntersection2D(
            new Ray2(Vector2.Zero, new(4, 0)), new Ray2(new(1, -1), new(0, 0.5f)), ref at, ref first, ref second));
        Assert.Equal((new Vector2(1, 0), 1, 1), (at, first, second));
        Assert.False(Corvane.MathUtils.LineLineIntersection2D(
            new Ray2(Vector2.Zero, Vector2.UnitX), new Ray2(Vector2.One, new(1, 0.00005f)), ref at));
        Assert.Equal(new Vector2(1, 0), at);
    }

    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(0, 0, true)]
    [InlineData(2, 0, true)]
    [InlineData(3, 3, false)]
    [InlineData(5, 0, false)]
    public void A_triangle_holds_its_edges_whichever_way_round(float x, float y, bool inside)
    {
        Vector2 a = default, b = new(4, 0), c = new(0, 3), point = new(x, y);
        Assert.Equal((inside, inside), (GeometryUtils.IsInsideTriangle(a, b, c, point), GeometryUtils.IsInsideTriangle(c, b, a, point)));
        Assert.False(GeometryUtils.IsInsideTriangle(a, b, b, point));
        Assert.Equal((6, 6), (GeometryUtils.CalculateTriangleArea(a, b, c), GeometryUtils.CalculateTriangleArea(c, b, a)));
    }

    [Theory]
    [InlineData(2.01, 2, 2, 3)]
    [InlineData(-2.5, -2, -3, -2)]
    [InlineData(3.5, 4, 3, 4)]
    public void Decimals_are_rounded(double value, int round, int floor, int ceiling)
    {
        decimal number = (decimal)value;
        Assert.Equal((round, floor, ceiling), (number.RoundToInt(), number.FloorToInt(), number.CeilToInt()));
        Assert.Throws<OverflowException>(() => 1e12m.CeilToInt());
    }

    [Fact]
    public void Ranges_are_mapped()
    {
        Assert.Equal(150, Utils.MathUtils.Remap(0, 10, 100, 200, 5));
        Assert.Equal(200, Utils.MathUtils.Remap(0, 10, 100, 200, 20));
        Assert.Equal(100, Utils.MathUtils.Remap(3, 3, 100, 200, 7));
        Assert.Equal(0.75f, Utils.MathUtils.Remap(10, 0, 0, 1, 2.5f));
    }
}
