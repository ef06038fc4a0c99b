namespace Corvane.Common.UxLibrary;

/// <summary>Lets the children of its object appear one after another, by the shared motion if the template has none.</summary>
public sealed class GroupOfItemsAnimComponent : Behaviour
{
    const string SharedMotions = "group";

    /// <summary>The time between one child and the next, in seconds.</summary>
    [Wire] float _delayCascade = 0.08f;
    [Wire, Plays(RivuEventNames.PLAY_VFX_ANIMATION)] MotionGraph? _rivuController;

    MotionGraph Rivu => _rivuController ??= MotionGraph.AddTo(Object, SharedMotions);

    public void Play() => Rivu.StopAndSendEvent(RivuEventNames.PLAY_VFX_ANIMATION, new FlowData(this) { ["delayCascade"] = _delayCascade });
}
