/*
 * Turns the text of an expression into a function once, so that it can be evaluated often with
 * different scopes. The constructor moves _at through the text: Sum calls Product, Product calls
 * Atom, and Atom calls Inner for brackets, which starts again at Sum. Each returns a function that
 * takes a MotionScope, and Of runs the outermost one. Bad syntax therefore throws on construction,
 * but a name that nobody set throws only on evaluation.
 */
namespace Engine;

/// <summary>Where the names of an expression get their values.</summary>
readonly record struct MotionScope(SceneObject Player, SceneObject Target, Vars Vars, FlowData? Flow, int Index)
{
    /// <summary>
    /// The flow's variables hide those in Vars, and both hide the built-in names: a variable called
    /// index wins over Index.
    /// </summary>
    public Quantity this[string name] => Quantity.Of(
        Flow?.Vars.Has(name) == true ? Flow[name]
        : Vars.Has(name) ? Vars[name]
        : name switch
        {
            "index" => Index,
            "sibling_index" => Target.Transform.SiblingIndex,
            _ => throw new FormatException($"nobody set ${name}"),
        });
}

/// <summary>
/// Numbers, names of variables and the four operations; several expressions with blanks between make a vector. A plus or minus that touches
/// only what follows it belongs to that: <c>100 -8</c> are two numbers, <c>100 - 8</c> is one.
/// </summary>
sealed class Expression
{
    readonly string _text;
    readonly Func<MotionScope, Quantity> _value;
    int _at;

    public Expression(string text)
    {
        _text = text.Trim();
        var parts = new List<Func<MotionScope, Quantity>>();
        while (_at < _text.Length) parts.Add(Sum());
        // Each pass of the loop reads at least one character or throws, so it ends. Blank text
        // leaves no parts and is refused here.
        if (parts.Count is 0 or > 4) throw new FormatException($"'{text}' is no value");
        _value = parts.Count == 1 ? parts[0] : scope => Vector(parts, scope);
    }

    /// <summary>
    /// Only names read the scope, so without a $ the result is the same for every scope.
    /// </summary>
    public bool Constant => !_text.Contains('$');

    public Quantity Of(MotionScope scope) => _value(scope);

    static Quantity Vector(List<Func<MotionScope, Quantity>> parts, MotionScope scope)
    {
        Vector4 all = default;
        // Only the first number of each part counts; a single part skips this method and keeps all
        // its numbers.
        for (int i = 0; i < parts.Count; i++) all[i] = parts[i](scope).Number.X;
        return new Quantity(all, parts.Count);
    }

    Func<MotionScope, Quantity> Sum()
    {
        var left = Product();
        while (Operator("+-") is var sign and not '\0')
        {
            // The functions need their own copies: left is reassigned below, and a function that
            // captured it would end up calling itself.
            var (a, b) = (left, Product());
            left = sign == '+' ? scope => Quantity.Join(a(scope), b(scope), static (x, y) => x + y)
                : scope => Quantity.Join(a(scope), b(scope), static (x, y) => x - y);
        }
        return left;
    }

    Func<MotionScope, Quantity> Product()
    {
        var left = Atom();
        while (Operator("*/") is var sign and not '\0')
        {
            var (a, b) = (left, Atom());
            // Dividing by zero gives 0, not infinity.
            left = sign == '*' ? scope => Quantity.Join(a(scope), b(scope), static (x, y) => x * y)
                : scope => Quantity.Join(a(scope), b(scope), static (x, y) => y == 0 ? 0 : x / y);
        }
        return left;
    }

    /// <summary>Reads the operator that comes next. Returns '\0' if none does.</summary>
    char Operator(string among)
    {
        int from = _at;
        Skip();
        if (_at < _text.Length && among.Contains(_text[_at]))
        {
            // In "100 -8" a blank stands before the minus and none after it, so it starts a new
            // number. "100-8" and "100 - 8" both subtract.
            bool sign = from < _at && _at + 1 < _text.Length && _text[_at + 1] != ' ' && "+-".Contains(_text[_at]);
            if (!sign) return _text[_at++];
        }
        _at = from;                                                      // the next call needs the blanks to recognise a plus or minus
        return '\0';
    }

    Func<MotionScope, Quantity> Atom()
    {
        Skip();
        if (_at == _text.Length) throw new FormatException($"'{_text}' ends too early");
        char first = _text[_at];
        if (first == '(') return Inner();
        // The minus takes just the next atom, so it binds tighter than the four operations.
        if (first == '-')
        {
            _at++;
            var value = Atom();
            return scope => Quantity.Join(0, value(scope), static (x, y) => x - y);
        }
        string word = Word();
        if (first == '$')
        {
            string name = word[1..];
            return scope => scope[name];
        }
        // Colours and numbers are read here, once, and the returned function only hands out the
        // result.
        var constant = first == '#' || char.IsLetter(first) ? Quantity.Of(Palette.Read(word)) : Values.Number(word);
        return _ => constant;
    }

    Func<MotionScope, Quantity> Inner()
    {
        _at++;
        var value = Sum();
        Skip();
        // Brackets hold a single sum: "(1 -2)" fails here, since the minus counts as the start of
        // a second number.
        if (_at == _text.Length || _text[_at++] != ')') throw new FormatException($"'{_text}' lacks a ')'");
        return value;
    }

    string Word()
    {
        // Takes the first character whatever it is, which lets $ and # through and guarantees
        // progress.
        int from = _at++;
        while (_at < _text.Length && (char.IsLetterOrDigit(_text[_at]) || "._".Contains(_text[_at]))) _at++;
        return _text[from.._at];
    }

    void Skip()
    {
        while (_at < _text.Length && _text[_at] == ' ') _at++;
    }
}
