namespace Hollowmere.Ui;

/// <summary>The keys of the texts that greet the player at a place.</summary>
[PopupData(PopupIds.Welcome)]
public sealed record WelcomeParameters(string? TitleLocaKey, string? TextLocaKey);

/// <summary>Writes its message letter by letter, and closes once that is complete.</summary>
public sealed class WelcomePopup : MerrowPopup<WelcomeParameters>
{
    [Wire] Text _welcomeText = null!;
    [Wire] TextScroller _scrollingText = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        LocalizationBehaviour.Handle(_welcomeText, Parameters.TitleLocaKey);
        _scrollingText.ScrollText((Parameters.TextLocaKey ?? "").Translate(), CloseAlone);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _scrollingText.CleanUp();
    }
}
