using System.Numerics;

namespace Engine.Tests;

public sealed class ModelFileTests
{
    [Theory]
    [InlineData("boks size=1,1,1", "crate.model:1: 'boks' is no shape")]
    [InlineData("box size=1,1,1\nbox size=1,1,1 colour=red", "crate.model:2: 'box' has no setting 'colour'")]
    [InlineData("box size=1,1", "crate.model:1: 'size' takes three numbers")]
    [InlineData("box size=1,1,1 color=purplish", "crate.model:1: no colour is called 'purplish'")]
    [InlineData("use wheel", "crate.model:1: there is no part and no model 'wheel'")]
    [InlineData("use crate", "'crate' uses itself")]
    [InlineData("box size=1,1,1 size=2,2,2", "crate.model:1: 'size' is set twice")]
    public void A_mistake_is_told_once_with_its_line_and_spares_all_other_models(string text, string message)
    {
        using var content = new ContentFolder(("models/palette.txt", "color white rgb=FFFFFF"), ("models/crate.model", text),
            ("models/barrel.model", "cylinder radius=1"));
        Assert.NotEqual(0, Mesh.Find("barrel").Triangles);
        for (int i = 0; i < 2; i++) Assert.Equal(0, Assets.Find<Mesh>("crate")?.Triangles ?? 0);
        Assert.Contains(message, Assert.Single(content.Problems));
    }

    [Fact]
    public void Workers_build_models_that_share_a_part_at_the_same_time()
    {
        for (int round = 0; round < 20; round++)
        {
            var files = new ModelFiles(Path.Combine(Ui.Page.Shipped, "models"));
            Parallel.For(0, 64, _ => Assert.True(files.Build("flats:3").Indices.Length > 0));
        }
    }

    [Fact]
    public void Hidden_faces_and_those_that_look_down_are_left_out()
    {
        using var content = new ContentFolder(
            ("models/palette.txt", "color white rgb=FFFFFF"),
            ("models/box.model", "box size=2,2,2"),
            ("models/post.model", "box size=2,2,2\nbox size=1,1,1 at=0,0.5,0"));
        Assert.Equal(10, Mesh.Find("box").Triangles);
        Assert.Equal(10, Mesh.Find("post").Triangles);
    }

    [Theory]
    [InlineData(3, "0,0 2,0 2,1 1,1 1,2 0,2")]
    [InlineData(3, "0,2 1,2 1,1 2,1 2,0 0,0")]                           // the same corners in reverse order
    [InlineData(8, "1,2 1,1 2,1 2,2 1,2 1,3 3,3 3,0 0,0 0,3 1,3")]           // with a hole
    public void An_outline_may_turn_inwards_and_all_its_sides_look_outwards(float area, string outline)
    {
        using var content = new ContentFolder(
            ("models/palette.txt", "color white rgb=FFFFFF"), ("models/plate.model", $"prism depth=2 points={outline}"));
        var mesh = Mesh.Find("plate");
        var corners = mesh.Indices.ToArray().Select(index => mesh.Vertices[index]);
        float volume = corners.Chunk(3).Sum(side =>                      // counts the volume twice: once along x, once along z
        {
            Vector3 a = side[0].Position,
                outwards = Vector3.Cross(side[1].Position - a, side[2].Position - a).Length() / 2 * side[0].Normal;
            return outwards.X * a.X + outwards.Z * a.Z;
        });
        Assert.Equal(2 * 2 * area, volume, 0.01f);
    }
}
