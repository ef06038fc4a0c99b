/*
 * Announces events with an animated group of posters and a button that closes the popup and then
 * opens the events screen.
 */
namespace Hollowmere.Ui;

[PopupData(PopupIds.EventsUnlocked)]
public sealed record EventsUnlockedParameters;

/// <summary>Tells the player, once, that events are available from now on.</summary>
public sealed class EventsUnlockedPopup : MerrowPopup<EventsUnlockedParameters>
{
    [Wire] Button _redirectButton = null!;
    [Wire] GroupOfItemsAnimComponent _posters = null!;

    protected override void Init()
    {
        // Saved while the popup is set up, so it counts as seen however it is closed.
        Context.Storage.Save(StorageKeys.HasSeenEventsUnlocked, true);
        _redirectButton.SetOnClickListener(() =>
        {
            CloseSelf();
            Context.ScreenNavigator.ToEvents();
        });
        _posters.Play();
    }
}
