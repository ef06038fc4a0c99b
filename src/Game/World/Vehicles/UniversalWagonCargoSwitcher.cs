namespace Hollowmere.World;

/// <summary>Shows the article that a wagon carries. Articles that are not listed look like the wagon's usual load.</summary>
public sealed class UniversalWagonCargoSwitcher : Behaviour
{
    [Wire]
    public sealed class CargoEntry
    {
        public int ArticleId { get; set; }

        /// <summary>The colour of a loose load.</summary>
        public Paint? Color { get; set; }

        /// <summary>The model of a load that is not loose.</summary>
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
