namespace Hollowmere.Ui;

/// <summary>Clicks the step's object for the player, so that they only have to watch.</summary>
public sealed class TutorialActionClickOnObject : TutorialActionBehaviourBase
{
    [Wire] float _clickInSeconds;
    [Wire] bool _proceedAfterClick = true;

    public override void Activate() => Run(Click());

    IEnumerator<Wait> Click()
    {
        yield return Wait.RealSeconds(_clickInSeconds);
        yield return Wait.Until(() => Target != null);
        Target?.GetInChildren<Button>()?.Click();
        if (_proceedAfterClick) ProceedToNextStep();
    }
}

/// <summary>Lets the player click everything except the step's object.</summary>
public sealed class TutorialActionInvertedInteractionFilter : TutorialActionBehaviourBase
{
    (CanvasGroup Group, bool WasInteractable)? _blocked;

    public override void Deactivate()
    {
        if (_blocked is var (group, wasInteractable) && group.Alive()) group.Interactable = wasInteractable;
        _blocked = null;
    }

    protected override void EveryFrame()
    {
        if (_blocked?.Group.Alive() == true || Target is not { } target) return;
        var group = target.Get<CanvasGroup>() ?? target.Add<CanvasGroup>();
        _blocked = (group, group.Interactable);
        group.Interactable = false;
    }
}

/// <summary>Sends an event to the motions of the step's object: a marker may jump while somebody talks about it.</summary>
public sealed class TutorialActionSendRivuEvent : TutorialActionBehaviourBase
{
    [Wire] string _eventName = "";

    public override void Activate() => Run(Send());

    IEnumerator<Wait> Send()
    {
        yield return Wait.Until(() => Target != null);
        Target?.GetInChildren<MotionGraph>()?.Send(_eventName);
    }
}

/// <summary>Downloads what the next steps show, while the player listens or looks around.</summary>
public sealed class TutorialActionPreloadAddressable : TutorialActionBehaviourBase
{
    [Wire] List<string> _addressablePaths = [];

    public override void Activate() => _addressablePaths.ForEach(Context.Assets.PreloadAsset);
}

/// <summary>Opens a page of help.</summary>
public sealed class TutorialActionOpenInfoPopup : TutorialActionBehaviourBase
{
    [Wire] int _infoId;

    public override void Activate()
    {
        if (Context.Definitions.Find<InfoDefinition>(_infoId) is { } page) Context.Popups.Open(new InfoParameters(page));
        else Log.Error($"Info Definition id=[{_infoId}] not found!", nameof(TutorialActionOpenInfoPopup));
    }
}

/// <summary>Welcomes the player with a headline and a sentence.</summary>
public sealed class TutorialActionShowWelcome : TutorialActionBehaviourBase
{
    [Wire, LocaKey] string _headerLocaKey = "", _messageLocaKey = "";

    public override void Activate() => Context.Popups.Open(new WelcomeParameters(_headerLocaKey, _messageLocaKey));
}
