namespace Hollowmere.Ui;

/// <summary>Somebody says something within a popup.</summary>
public sealed class DialogueBubble : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _bubbleText = null!;

    /// <summary>Texts that are translated already.</summary>
    public void Init(string nameText, string bubbleText) => (_nameText.Value, _bubbleText.Value) = (nameText, bubbleText);
}
