namespace Hollowmere.Ui;

/// <summary>Shows one speaker on each side. The one who is silent steps back.</summary>
public sealed class DialogueContractorsModule : DialogueModule
{
    readonly int[] _contractors = new int[2];

    [Wire] List<Image> _figures = [];
    [Wire] List<MotionGraph> _rivus = [];

    public override void Close() => Array.Clear(_contractors);

    protected override void OnInit()
    {
        Close();
        foreach (var figure in _figures) figure.SetActive(false);
    }

    protected override void OnStepChanged()
    {
        int active = Step.Position.IsLeft() ? 0 : 1;
        bool isNew = _contractors[active] != Step.ContractorId;
        _contractors[active] = Step.ContractorId;
        var figure = _figures[active];
        figure.SetActive(Step.ShowSkeleton && Step.ContractorId != 0);
        if (figure.Object.Active)
            Context.Assets.LoadSprite(figure, Context.Definitions.Get<ContractorDefinition>(Step.ContractorId).SpriteId);
        _rivus[active].StopAndSendEvent(isNew ? "Enter" : "Speak");
        _rivus[1 - active].StopAndSendEvent("Listen");
    }
}
