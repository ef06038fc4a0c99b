using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>One goal at the edge of the map.</summary>
public sealed class GoalView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!, _count = null!, _done = null!;
    [Wire] Slider _bar = null!;

    public void Init(Goal goal)
    {
        Context.Assets.LoadSprite(_icon, goal.SpriteId);
        _text.Value = goal.Title;
        _bar.SetActive(!goal.IsReady);
        _bar.Value = goal.Share;
        _count.Value = goal.IsReady ? "" : $"{goal.Progress}/{goal.Required}";
        _done.Value = goal.IsReady ? "hud.collect".Translate() : "";
        _button.Interactable = goal.OnClick != null;
        _button.SetOnClickListener(goal.OnClick ?? (static () => { }));
    }
}
