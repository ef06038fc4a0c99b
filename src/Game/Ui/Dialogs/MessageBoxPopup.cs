namespace Hollowmere.Ui;

/// <param name="Text">The translated text.</param>
/// <param name="ButtonStyle">One of <see cref="ButtonStyle"/>.</param>
/// <param name="Action">Called after the box has been told to close.</param>
public readonly record struct MessageBoxButton(string Text, string ButtonStyle, Action? Action = null);

/// <summary>A message with up to two answers. All texts are already translated.</summary>
[PopupData(PopupIds.MessageBox)]
public sealed class MessageBoxParameters
{
    public string Header { get; set; } = "";
    public string Message { get; set; } = "";

    /// <summary>A photograph of what the message is about.</summary>
    public string? Picture { get; set; }

    /// <summary>Returns whether the question can still be answered; null if it always can.</summary>
    public Func<bool>? Holds { get; set; }

    /// <summary>Called when the player closes the box without an answer.</summary>
    public Action? OnClose { get; set; }
    public MessageBoxButton? Button1 { get; set; }
    public MessageBoxButton? Button2 { get; set; }

    /// <summary>Returns a message that tells why the server has refused something.</summary>
    public static MessageBoxParameters ForStatus(PresentationContext context, int status, string defaultLocaKey) => new()
    {
        Header = $"{"GUI321".Translate()} ({status})",
        Message = (context.Definitions.Find<StatusCodeDefinition>(status)?.NameLocaKey ?? defaultLocaKey).Translate(),
        Button1 = new("GUI177".Translate(), ButtonStyle.Secondary),
    };
}

public sealed class MessageBoxPopup : QuestionPopup<MessageBoxParameters>
{
    [Wire] Text _header = null!;
    [Wire] Text _message = null!;
    [Wire] Image _scenery = null!;
    [Wire] Row _answers = null!;
    [Wire] ButtonBehaviour _button1 = null!;
    [Wire] ButtonBehaviour _button2 = null!;

    bool _isAnswered;

    protected override bool IsStillValid => Parameters.Holds?.Invoke() != false;

    protected override void Init()
    {
        _isAnswered = false;
        (_header.Value, _message.Value) = (Parameters.Header, Parameters.Message);
        Context.Assets.LoadSprite(_scenery, Parameters.Picture);
        _answers.Reverse = Parameters.Button2?.ButtonStyle == ButtonStyle.Secondary;       // the answer that changes nothing is on the left
        InitButton(_button1, Parameters.Button1);
        InitButton(_button2, Parameters.Button2);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (!_isAnswered) Parameters.OnClose?.Invoke();
    }

    void InitButton(ButtonBehaviour button, MessageBoxButton? data)
    {
        button.SetActive(data != null);
        if (data is not { } answer) return;
        button.Init(answer.ButtonStyle, () => Answer(answer));
        button.SetContent(answer.Text);
    }

    void Answer(MessageBoxButton answer)
    {
        if (CloseIfOver()) return;
        _isAnswered = true;
        CloseSelf();
        answer.Action?.Invoke();
    }
}
