namespace Hollowmere.Ui;

/// <summary>Shows one speaker on each side. They come from there and leave the same way, and the one who is silent steps back.</summary>
public sealed class DialogueContractorsModule : DialogueModule
{
    readonly int[] _contractors = new int[2];

    [Wire] List<ContractorSkeleton> _figures = [];
    [Wire] List<MotionGraph> _rivus = [];
    [Wire] SpeechBubbleElement _bubble = null!;

    int _active;
    bool _isSpeaking;

    protected override void OnInit()
    {
        Array.Clear(_contractors);
        foreach (var figure in _figures) figure.SetActive(false);
    }

    protected override void OnStepChanged()
    {
        _active = Step.Position.IsLeft() ? 0 : 1;
        bool isNew = _contractors[_active] != Step.ContractorId;
        _contractors[_active] = Step.ContractorId;
        var (figure, listener) = (_figures[_active], _figures[1 - _active]);
        figure.SetActive(Step.ShowSkeleton && Step.ContractorId != 0);
        if (isNew && figure.Object.Active) figure.Init(Context.Definitions.Get<ContractorDefinition>(Step.ContractorId));
        figure.Unpause();
        _rivus[_active].StopAndSendEvent(isNew ? "Enter" : "Speak");
        _isSpeaking = false;
        listener.Pause();
        _rivus[1 - _active].StopAndSendEvent("Listen");
    }

    protected override void OnClose()
    {
        foreach (var rivu in _rivus) rivu.StopAndSendEvent("Leave");
    }

    protected override void EveryFrame()
    {
        if (_bubble.IsWriting != _isSpeaking) _figures[_active].IsSpeaking = _isSpeaking = _bubble.IsWriting;
    }
}
