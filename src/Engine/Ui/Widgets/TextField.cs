using System.Text;

namespace Engine;

public enum TextKind { Any, Integer, Number, Password }

public class TextField : Selectable, IDrag, IPointerClick
{
    const double BlinkTime = 0.53, DoubleClick = 0.35;

    readonly TextEdit _edit = new();
    TextCaret? _caret;
    double _lastTouch, _lastClick;
    float _slid;
    bool _writing;

    /// <summary>The text component that shows the value.</summary>
    [Wire]
    public Text Text { get; set; } = null!;

    /// <summary>Shown while the field is empty. A text gets the same font size as <see cref="Text"/>.</summary>
    [Wire]
    public Graphic? Placeholder { get; set; }

    [Wire]
    public TextKind Kind { get; set; }

    /// <summary>The maximum length in UTF-16 code units; 0 means no limit.</summary>
    [Wire]
    public int Limit { get; set; }

    /// <summary>Whether the text can have several lines: then Return begins a new line instead of submitting.</summary>
    [Wire]
    public bool Lines { get; set; }
    [Wire]
    public bool ReadOnly { get; set; }
    [Wire]
    public Color Selection { get; set; } = new(0.18f, 0.55f, 0.9f, 0.3f);

    [Wire]
    public string Value { get => _edit.Text; set => Write(value ?? "", tell: true); }

    [Wire]
    public Signal<string> Changed { get; } = new();
    [Wire]
    public Signal<string> Submitted { get; } = new();

    /// <summary>Raised when the field loses the keyboard focus.</summary>
    [Wire]
    public Signal<string> Ended { get; } = new();

    public bool Writing => _writing;

    public void SetQuietly(string value) => Write(value, tell: false);

    /// <summary>Gives the field the keyboard focus, with the caret behind its text.</summary>
    public void Activate()
    {
        _edit.MoveTo(Value.Length, false);
        Focus.Select(Object);
    }

    protected internal override void WhenCreated()
    {
        Text.Tags = false;
        if (Placeholder is Text hint) hint.FontSize = Text.FontSize;
        var behind = new SceneObject("Caret", Text.Transform.Parent);
        behind.Transform.SiblingIndex = Text.Transform.SiblingIndex;
        _caret = behind.Add<TextCaret>();
        (_caret.Text, _caret.Selection) = (Text, Selection);
        ShowText();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        _writing = Answers && !ReadOnly;
        Touch();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        if (!_writing) return;
        _writing = false;
        _edit.MoveTo(_edit.Caret, false);
        ShowText();
        Ended.Raise(Value);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        _edit.MoveTo(CharAt(e.Position), Keys.Down(Key.Shift));
        Touch();
    }

    public void OnDrag(PointerEvent e)
    {
        _edit.MoveTo(CharAt(e.Position), true);
        Touch();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Clock.Real - _lastClick < DoubleClick) _edit.SelectWord(CharAt(e.Position));
        _lastClick = Clock.Real;
        Touch();
    }

    protected internal override void EveryFrame()
    {
        if (!_writing) return;
        if (!Answers) Focus.Select(null);
        else if (TextKeys.Apply(_edit, this)) Touch();
        if (_writing) _caret!.Shown = (Clock.Real - _lastTouch) % (2 * BlinkTime) < BlinkTime;
    }

    /// <summary>Takes what was typed or pasted, as far as the kind and the limit allow.</summary>
    internal void Insert(string typed)
    {
        string before = _edit.Text, fresh = Drawable(TextEdit.Clean(typed, Lines));
        int room = Limit > 0 ? Limit - (before.Length - _edit.Selected.Length) : int.MaxValue;
        fresh = TextEdit.Cut(fresh, Math.Max(0, room));
        if (fresh == "" && typed != "") return;
        _edit.Insert(fresh);
        if (!TextKeys.Fits(_edit.Text, Kind)) _edit.Set(before);
        else Tell(before);
    }

    /// <summary>
    /// Removes characters that the font doesn't have, which would be seen as empty boxes, and invisible format characters.
    /// </summary>
    string Drawable(string text)
    {
        var font = Text.ShownFont;
        return string.Concat(text.EnumerateRunes().Where(rune => Rune.IsWhiteSpace(rune)
            || (Rune.GetUnicodeCategory(rune) != UnicodeCategory.Format && font.FaceFor(rune.Value).Has(rune.Value))));
    }

    internal void Delete(int way, bool word)
    {
        string before = _edit.Text;
        _edit.Delete(way, word);
        Tell(before);
    }

    internal void Submit()
    {
        string value = Value;
        Submitted.Raise(value);
    }

    internal int LineAbove(int way)
    {
        Text.Arrange();
        var at = TextPlaces.Caret(Text, _edit.Caret);
        return TextPlaces.CharAt(Text, at + new Vector2(0, way * Text.FontSize * 1.4f));
    }

    void Write(string value, bool tell)
    {
        string before = _edit.Text;
        _edit.Set(value);
        ShowText();
        if (tell && Object?.Scene != null) Tell(before);
    }

    void Tell(string before)
    {
        ShowText();
        if (_edit.Text != before) Changed.Raise(_edit.Text);
    }

    int CharAt(Vector2 point)
    {
        Text.Arrange();
        var local = Text.Rect.ToLocal(new(point, 0));
        return TextPlaces.CharAt(Text, new(local.X, local.Y));
    }

    void Touch()
    {
        _lastTouch = Clock.Real;
        ShowText();
    }

    void ShowText()
    {
        if (Text == null) return;
        Text.Value = Kind == TextKind.Password ? new('•', _edit.Text.Length) : _edit.Text;
        if (Placeholder != null) Placeholder.Enabled = _edit.Text == "";
        if (_caret == null) return;
        (_caret.Start, _caret.End, _caret.Shown) = (_writing ? _edit.Anchor : 0, _writing ? _edit.Caret : 0, _writing);
        KeepCaretInSight();
    }

    /// <summary>Scrolls a line that is longer than the field, so that the caret stays visible.</summary>
    void KeepCaretInSight()
    {
        if (Lines || Text.Rect.Parent is not UiRect frame) return;
        Text.Arrange();
        var (text, view) = (Text.Rect, frame.Rect);
        float caret = TextPlaces.Caret(Text, _writing ? _edit.Caret : 0).X + text.LocalPosition.X;
        float room = view.Width * 0.02f, shift = MathF.Max(0, view.X + room - caret) - MathF.Max(0, caret - view.Max.X + room);
        if (Text.Lines.Width <= text.Size.X) shift = _slid;
        text.AnchoredPosition += new Vector2(shift, 0);
        _slid -= shift;
        _caret!.Rect.AnchoredPosition = text.AnchoredPosition;
    }
}
