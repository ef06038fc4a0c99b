namespace Hollowmere.Ui;

/// <summary>
/// Shows the speakers. They enter from their side of the screen and leave the same way, and step back while they are silent. If somebody
/// else speaks on the same side, the former speaker makes room and stands behind the new one.
/// </summary>
public sealed class DialogueContractorsModule : DialogueModule
{
    /// <summary>The characters by place: in front on the left and on the right, then behind these; 0 for nobody.</summary>
    readonly int[] _contractors = new int[4];

    /// <summary>The figures by place. A popup with a single speaker has no figures for the places behind.</summary>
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
        int spoken = _active;
        _active = Step.Position.IsLeft() ? 0 : 1;
        int former = _contractors[_active], behind = _active + 2;
        bool isNew = former != Step.ContractorId;
        if (isNew && former != 0) Put(former, behind);
        if (isNew) Put(Step.ContractorId, _active);
        for (int i = 0; i < _figures.Count; i++)
        {
            if (i != _active) _figures[i].Pause();
            _rivus[i].StopAndSendEvent(
                i == _active ? isNew ? "Enter" : "Speak"
                : !isNew || i != behind ? "Listen"
                : spoken == _active ? "MakeRoom" : "MakeRoomSilent");    // who was silent in the last step is dark already
        }
        _figures[_active].Unpause();
        _isSpeaking = false;
    }

    void Put(int contractor, int place)
    {
        _contractors[place] = contractor;
        _figures[place].SetActive(Step.ShowSkeleton && contractor != 0);
        if (_figures[place].Object.Active) _figures[place].Init(Context.Definitions.Get<ContractorDefinition>(contractor));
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
