using Corvane.Common.Localization;
using Hollowmere.Ui;

namespace Hollowmere.Minigames;

public static class TrainTrisPassPopup
{
    public static void Offer(int eventId, Action onClose) => FloatingNotificationTextProvider.ShowText("GUI920".Translate());
}
