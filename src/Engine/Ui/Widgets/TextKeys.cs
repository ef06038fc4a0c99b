/*
 * Turns the keys of a frame into calls on the TextEdit and its TextField. TextField calls Apply
 * each frame while it is being written in, and restarts the caret's blinking if it returns true.
 * Shortcuts or typed text come first, then caret movement, then deletion and Return. Changes to
 * the text go through the field, which filters them and raises its signals, while pure caret and
 * selection moves go straight to the TextEdit.
 */
namespace Engine;

/// <summary>Applies the keyboard to a text field, with the usual shortcuts of a desktop.</summary>
static class TextKeys
{
    /// <summary>Applies the keys of this frame. Returns whether any of them had an effect.</summary>
    public static bool Apply(TextEdit edit, TextField field)
    {
        // Windows reports AltGr, which types a key's third character, as Control with Alt.
        bool control = (Keys.Down(Key.Control) && !Keys.Down(Key.Alt)) || Keys.Down(Key.Command), shift = Keys.Down(Key.Shift);
        bool any = control && Command(edit, field);
        if (!control && Keys.Text != "")
        {
            field.Insert(Keys.Text);
            any = true;
        }
        // The single bars evaluate both calls even if the first returns true, so a movement and a
        // deletion in one frame both take effect.
        return Move(edit, field, control, shift) | Change(field, control) | any;
    }

    static bool Command(TextEdit edit, TextField field)
    {
        var device = Host.Current.MachineDevice;
        bool secret = field.Kind == TextKind.Password;
        if (Keys.Pressed(Key.A)) edit.SelectAll();
        else if (Keys.Pressed(Key.V)) field.Insert(device.Clipboard);
        else if (edit.HasSelection && !secret && (Keys.Pressed(Key.C) || Keys.Pressed(Key.X)))
        {
            device.Clipboard = edit.Selected;
            // Something is selected here, so the direction is irrelevant: only the selection is
            // removed.
            if (Keys.Pressed(Key.X)) field.Delete(1, false);
        }
        else return false;
        return true;
    }

    /// <summary>
    /// In a field with several lines, Home and End stop at the line breaks around the caret unless
    /// control is held. In "ab\ncd" with the caret at 4, Home finds the break at 2 and goes to 3.
    /// </summary>
    static bool Move(TextEdit edit, TextField field, bool control, bool shift)
    {
        if (Keys.Pressed(Key.Left)) edit.Move(-1, control, shift);
        else if (Keys.Pressed(Key.Right)) edit.Move(1, control, shift);
        else if (Keys.Pressed(Key.Home))
            edit.MoveTo(field.Lines && !control ? edit.Text.LastIndexOf('\n', Math.Max(0, edit.Caret - 1)) + 1 : 0, shift);
        else if (Keys.Pressed(Key.End))
            edit.MoveTo(field.Lines && !control && edit.Text.IndexOf('\n', edit.Caret) is >= 0 and var end ? end : edit.Text.Length, shift);
        else if (field.Lines && Keys.Pressed(Key.Up)) edit.MoveTo(field.LineAbove(1), shift);
        else if (field.Lines && Keys.Pressed(Key.Down)) edit.MoveTo(field.LineAbove(-1), shift);
        else return false;
        return true;
    }

    static bool Change(TextField field, bool control)
    {
        if (Keys.Pressed(Key.Backspace)) field.Delete(-1, control);
        else if (Keys.Pressed(Key.Delete)) field.Delete(1, control);
        else if (Keys.Pressed(Key.Return) && field.Lines) field.Insert("\n");
        else if (Keys.Pressed(Key.Return)) field.Submit();
        else return false;
        return true;
    }

    /// <summary>
    /// A lone "-" passes so that a negative number can be typed sign first. TextField.Insert
    /// restores the earlier text when this returns false: "1.5" is refused as an Integer but
    /// accepted as a Number.
    /// </summary>
    public static bool Fits(string text, TextKind kind) => kind switch
    {
        TextKind.Integer => text is "" or "-" || long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _),
        TextKind.Number => text is "" or "-" || double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out _),
        _ => true,
    };
}
