namespace Hollowmere.Minigames;

/// <summary>
/// The front page of an event that is a minigame. Before the event begins, the page only describes it; after the event has ended, it stays
/// until the player has claimed what they won here.
/// </summary>
public abstract class MinigameTab : EventTab
{
    static readonly BoostTarget[] BoostTargets = [new(BoostCategory.TicketGeneratingCapacity), new(BoostCategory.TicketGeneratingTime)];

    [Wire] SceneObject _playableHolder = null!;
    [Wire] MinigameNotice? _unplayableHolder;
    [Wire] TicketIndicator _ticketIndicator = null!;

    public override bool IsFrontPage => true;

    protected bool IsPlayable => Event.Activity.IsPlayable(Context.ServerTime);
    protected bool HasEnded => Event.Activity.HasEnded(Context.ServerTime);

    /// <summary>The tickets that a game costs; null until the server has opened the game.</summary>
    protected abstract Article? Price { get; }

    protected abstract bool HasUnclaimed { get; }

    protected abstract void InitPlayableState();

    protected override void OnShow()
    {
        _playableHolder.Active = (IsPlayable || HasEnded && HasUnclaimed) && Price != null;
        _unplayableHolder?.Object.Active = !_playableHolder.Active;
        if (!_playableHolder.Active)
        {
            _unplayableHolder?.Init(Event);
            return;
        }
        _ticketIndicator.SetActive(IsPlayable);
        _ticketIndicator.Init(Price!.Value.Id, Event.Id);
        ShowBoostIndicator(BoostTargets);
        InitPlayableState();
    }

    protected override void OnHide() => HideBoostIndicator();
}

/// <summary>What an event is about and when it begins.</summary>
public sealed class MinigameNotice : OrvelKestraBehavior<PresentationContext>
{
    [Wire] EventBanner _banner = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] CountdownBehaviour _countdown = null!;

    public void Init(EventData data)
    {
        _banner.Init(data.PresentationData);
        _descriptionText.Value = data.PresentationData.DescriptionBodyLoca.Translate();
        _countdown.Init(data.Activity.StartsAt, textPrefix: "GUI207".Translate());
    }
}
