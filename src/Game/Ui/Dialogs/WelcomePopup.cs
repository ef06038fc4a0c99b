namespace Hollowmere.Ui;

/// <summary>The keys of the texts that greet the player at a place.</summary>
[PopupData(PopupIds.Welcome)]
public sealed record WelcomeParameters(string? TitleLocaKey, string? TextLocaKey);

/// <summary>Writes its message letter by letter, and closes once that is complete.</summary>
public sealed class WelcomePopup : MerrowPopup<WelcomeParameters>
{
    [Wire] public Text WelcomeText { get; private set; } = null!;
    [Wire] public TextScroller ScrollingText { get; private set; } = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        LocalizationBehaviour.Handle(WelcomeText, Parameters.TitleLocaKey);
        ScrollingText.ScrollText((Parameters.TextLocaKey ?? "").Translate(), CloseAlone);
    }

    protected override void OnClose()
    {
        base.OnClose();
        ScrollingText.CleanUp();
    }
}
