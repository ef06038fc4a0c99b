namespace Hollowmere.Ui;

/// <summary>A speech bubble within a popup.</summary>
public sealed class DialogueBubble : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _bubbleText = null!;

    /// <summary>Sets the texts, which have to be translated already.</summary>
    public void Init(string nameText, string bubbleText) => (_nameText.Value, _bubbleText.Value) = (nameText, bubbleText);
}
