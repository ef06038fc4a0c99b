using Corvane.Common.Utils;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Over the small station of a region.</summary>
public sealed class StationMarkerBehavior : Marker
{
    [Wire] Button _button = null!;

    public override void Init(params object[] args)
    {
        if (args.Length == 0) throw new ArgumentException($"{GetType().FullName} was initialised without any argument", nameof(args));
        _button.SetOnClickListener(() => { if (Context.Input.IsMarkerSelectable()) (args[0] as Action)?.Invoke(); });
    }
}
