namespace Hollowmere.Ui;

public static class RivuExtensions
{
    public static void StopAndSendEvent(this MotionGraph controller, string name, FlowData? flowData = null)
    {
        controller.Stop();
        controller.Send(name, flowData);
    }
}
