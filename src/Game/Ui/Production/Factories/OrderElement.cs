namespace Hollowmere.Ui;

/// <summary>An order that waits to be made. A click takes it back.</summary>
public sealed class OrderElement : OrderView
{
    /// <summary>The question whether to take it back, while that is open.</summary>
    ulong _questionId;

    /// <summary>An order that has begun can no longer be taken back, so the question goes with it.</summary>
    public override void Leave()
    {
        base.Leave();
        if (_questionId != 0) Context.Popups.CloseSpecific<ConfirmationPopup>(_questionId);
        _questionId = 0;
    }

    protected override void OnClick()
    {
        FactoryExtensions.Cancel(Order, Factory.Id, Context, onCancelConfirmed: null);
        _questionId = Context.Popups.TryPeek<ConfirmationPopup>(out var question) ? question.InstanceId : 0;
    }
}
