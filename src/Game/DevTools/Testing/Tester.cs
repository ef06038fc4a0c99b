namespace Hollowmere.DevTools;

[PopupData("Test1")]
public readonly record struct NewTestPopup1Data(string Test);

[PopupData("Test2")]
public readonly record struct NewTestPopup2Data(int Test);

/// <summary>A test popup that opens another one.</summary>
public sealed class NewTestPopup1 : MerrowPopup<NewTestPopup1Data>
{
    [Wire] Text _text = null!;
    [Wire] Button _openNextButton = null!, _closeButton = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _text.Value = Parameters.Test;
        _openNextButton.SetOnClickListener(() => Context.Popups.Open(new NewTestPopup2Data(Tester.Number)));
        _closeButton.SetOnClickListener(() => Context.Popups.CloseSpecific(PopupId, InstanceId));
    }
}

/// <summary>A test popup with a high priority. Popups with a lower one wait until it is closed.</summary>
public sealed class NewTestPopup2 : MerrowPopup<NewTestPopup2Data>
{
    [Wire] Text _text = null!;
    [Wire] Button _closeAllButton = null!, _closeButton = null!;

    public override uint Priority => 200;
    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        _text.Value = $"{Parameters.Test}";
        _closeAllButton.SetOnClickListener(static () => Context.Popups.CloseAll(instant: false));
        _closeButton.SetOnClickListener(() => Context.Popups.CloseSpecific(PopupId, InstanceId));
    }
}

/// <summary>Opens popups by a key, to test in which order they appear.</summary>
public sealed class Tester : OrvelKestraBehavior<PresentationContext>
{
    internal static int Number => Rng.Range(0, 10000);

    protected override void EveryFrame()
    {
        if (Keys.JustPressed(Key.T)) Context.Popups.Open(new NewTestPopup1Data($"Toto je test {Number}"));
    }
}
