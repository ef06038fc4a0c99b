/*
 * Sorts an object's components by role in one pass, so that later questions need no search. The
 * result is a snapshot: components added or removed afterwards don't show, and Changes keeps the
 * object's count as it was at the pass. Disabled components are kept too; only those that are Gone
 * are skipped.
 */
namespace Engine;

/// <summary>The components of a rectangle that drawing, layout and the pointer ask for many times a frame.</summary>
sealed class RectParts
{
    static readonly Graphic[] NoGraphics = [];
    static readonly ILayoutSized[] NothingSized = [];
    static readonly ILayoutPlacer[] NoFitters = [];

    public int Changes { get; }
    public CanvasGroup? Group { get; }
    public Canvas? Canvas { get; }
    public Clip? Clip { get; }
    public LayoutItem? Item { get; }
    public LayoutGroup? Layout { get; }
    public Graphic[] Graphics { get; } = NoGraphics;
    public ILayoutSized[] Sized { get; } = NothingSized;

    /// <summary>The components that set the size of the rectangle itself.</summary>
    public ILayoutPlacer[] Fitters { get; } = NoFitters;

    public RectParts(SceneObject o)
    {
        Changes = o.Changes;
        foreach (var component in o.Components)
        {
            if (component.Gone) continue;
            switch (component)
            {
                // Of a kind with a single place, the first in component order wins.
                case CanvasGroup group: Group ??= group; break;
                case Canvas canvas: Canvas ??= canvas; break;
                case Clip clip: Clip ??= clip; break;
                case LayoutItem item: Item ??= item; break;
                case LayoutGroup layout: Layout ??= layout; break;
                case Graphic graphic: Graphics = [.. Graphics, graphic]; break;
            }
            // Tested outside the switch because roles overlap: a Text lands in both Graphics and
            // Sized.
            if (component is ILayoutSized sized) Sized = [.. Sized, sized];
            // A LayoutGroup stays out, even a second one that Layout passed over.
            if (component is ILayoutPlacer fitter and not LayoutGroup) Fitters = [.. Fitters, fitter];
        }
    }

    public bool IsPlain => Layout == null && Fitters.Length == 0;
    /// <summary>
    /// Read from the canvas at each call, so switching it off later counts at once.
    /// </summary>
    public bool OwnCanvas => Canvas is { OwnOrder: true, Enabled: true };
}
