namespace Hollowmere.World;

/// <summary>Shows in a wagon the good that it carries. What is not listed looks like the wagon's usual load.</summary>
public sealed class UniversalWagonCargoSwitcher : Behaviour
{
    [Wire]
    public sealed class CargoEntry
    {
        public int ArticleId { get; set; }

        /// <summary>Of what is poured in.</summary>
        public Paint? Color { get; set; }

        /// <summary>Of what lies on it.</summary>
        public Mesh? Mesh { get; set; }
    }

    [Wire] Model _cargo = null!;
    [Wire] List<CargoEntry> _cargoes = [];

    public void Switch(int articleId)
    {
        if (_cargo.Mesh == null || _cargoes.Find(cargo => cargo.ArticleId == articleId) is not { } shown) return;
        _cargo.Mesh = shown.Mesh ?? _cargo.Mesh;
        if (shown.Color is { } color) _cargo.Paint2 = color.Color;
    }
}
