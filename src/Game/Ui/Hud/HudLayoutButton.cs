using Corvane.Common.Utils;
using Hollowmere.Presentation;
using Utils.Extensions;

namespace Hollowmere.Ui;

/// <summary>A button in a row of the HUD. Hidden, it leaves no gap.</summary>
public class HudLayoutButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect? _holder;

    LayoutItem LayoutElement => field ??= Object.GetOrAddComponent<LayoutItem>();

    public void SetVisible(bool visible)
    {
        if (_holder?.Object.Active == visible && LayoutElement.Ignore == !visible) return;
        _holder.SetActiveSafe(visible);
        LayoutElement.Ignore = !visible;
        TriggerEventAsync(new HudEvents.OnHudButtonStateChanged());
    }
}
