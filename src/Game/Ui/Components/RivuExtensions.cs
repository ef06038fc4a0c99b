namespace Hollowmere.Ui;

/// <summary>Sends events and values to motions. The methods whose names end in "Safe" do nothing if there is no graph.</summary>
public static class RivuExtensions
{
    /// <summary>Sets a value that the motions use by name.</summary>
    public static void SetVariable<T>(this MotionGraph? controller, string name, T value) => controller?.Vars[name] = value;

    /// <summary>Calls back whenever a motion reports the event.</summary>
    public static void SetListenerSafe(this MotionGraph? controller, string name, Action callback)
    {
        if (controller.Alive()) controller.Listen(name, callback);
    }

    public static void SendEventSafe(this MotionGraph? controller, string name, FlowData? flowData = null)
    {
        if (controller.Alive()) controller.Send(name, flowData);
    }

    /// <summary>Ends what is still moving, then sends the event.</summary>
    public static void StopAndSendEvent(this MotionGraph controller, string name, FlowData? flowData = null)
    {
        controller.Stop();
        controller.Send(name, flowData);
    }

    public static void StopAndSendEventSafe(this MotionGraph? controller, string name, FlowData? flowData = null)
    {
        if (controller.Alive()) controller.StopAndSendEvent(name, flowData);
    }
}
