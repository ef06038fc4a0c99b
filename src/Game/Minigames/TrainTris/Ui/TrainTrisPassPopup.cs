using Corvane.Common.Localization;
using Hollowmere.Ui;

namespace Hollowmere.Minigames;

public static class TrainTrisPassPopup
{
    public static void Offer(int eventId, Action onClose)
    {
        if (eventId > 0) FloatingNotificationTextProvider.ShowText("GUI920".Translate());
        onClose();
    }
}
