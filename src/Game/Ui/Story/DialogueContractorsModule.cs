namespace Hollowmere.Ui;

/// <summary>Shows one speaker on each side. The one who is silent steps back.</summary>
public sealed class DialogueContractorsModule : DialogueModule
{
    readonly int[] _contractors = new int[2];

    [Wire] List<ContractorSkeleton> _figures = [];
    [Wire] List<MotionGraph> _rivus = [];

    /// <summary>What the speaker says.</summary>
    [Wire] TextScroller _words = null!;

    int _active;
    bool _isSpeaking;

    public override void Close() => Array.Clear(_contractors);

    protected override void OnInit()
    {
        Close();
        foreach (var figure in _figures) figure.SetActive(false);
    }

    protected override void OnStepChanged()
    {
        _active = Step.Position.IsLeft() ? 0 : 1;
        bool isNew = _contractors[_active] != Step.ContractorId;
        _contractors[_active] = Step.ContractorId;
        var figure = _figures[_active];
        figure.SetActive(Step.ShowSkeleton && Step.ContractorId != 0);
        if (isNew && figure.Object.Active) figure.Init(Context.Definitions.Get<ContractorDefinition>(Step.ContractorId));
        _rivus[_active].StopAndSendEvent(isNew ? "Enter" : "Speak");
        _rivus[1 - _active].StopAndSendEvent("Listen");
        _figures[1 - _active].IsSpeaking = _isSpeaking = false;
    }

    protected override void EveryFrame()
    {
        if (_words.IsWriting != _isSpeaking) _figures[_active].IsSpeaking = _isSpeaking = _words.IsWriting;
    }
}
