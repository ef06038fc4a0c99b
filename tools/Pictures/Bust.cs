/*
 * Builds a person as a list of solids from the words of a table row. Give finds a public method by
 * the first word and calls it with the rest. Those methods collect parts of the head and the body,
 * and Stand, called once at the end, merges skin and hair, moves the pieces into the picture and
 * returns them. Face has to come before eyes, closed eyes, brows, glasses and freckles, because
 * they ask _face where its front is. Size and Turn store numbers for Stand, so they may come
 * anywhere.
 */
using System.Globalization;
using System.Reflection;
using static Pictures.Solids;

namespace Pictures;

/// <summary>
/// One person, from the head down. A head is 1.5 wide and 1.6 high, its middle at the origin. Each public method is a word of people.csv.
/// </summary>
sealed partial class Bust(MapColors colors, bool isSmall)
{
    /// <summary>
    /// The point about which Stand scales the head, so a wider or higher head still sits on the
    /// same neck.
    /// </summary>
    static readonly Vector3 Neck = new(0, -0.75f, -0.1f);
    static readonly Ink Lips = 0x9C3236, LightLips = 0xD0525A, Eye = 0x2E221C;

    /// <summary>
    /// Kept apart because Stand gives each list its own matrix: the head turns further than the
    /// body, and leans.
    /// </summary>
    readonly List<Piece> _head = [], _body = [];
    /// <summary>
    /// Bare solids, not pieces: Stand joins each list into one piece, so the parts share a colour
    /// and a surface.
    /// </summary>
    readonly List<Solid> _skin = [], _hair = [];
    readonly Ink _gold = colors["gold"], _white = 0xFBF8F2, _iron = 0x3E4656;
    /// <summary>
    /// A solid gives the distance from a point to its surface. Until Face is called this one is 1
    /// everywhere, so it has no surface to put anything on.
    /// </summary>
    Solid _face = _ => 1;
    Func<Vector3, Vector3, Vector3>? _makeUp;
    Vector3 _skinColor;
    Ink _hairColor;
    float _wide = 1, _high = 1, _turn, _lean;

    /// <summary>
    /// Adds a part by its words: "bob red" calls Bob(red). Colours are names in models/palette.txt, or RRGGBB. What is left out has its
    /// default value.
    /// </summary>
    public void Give(string[] words)
    {
        // The search ignores case and takes public instance methods, so making a method public
        // makes it a word. Two public methods of one name would make the search ambiguous, and it
        // would throw.
        var method = typeof(Bust).GetMethod(words[0], BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase)
            ?? throw new ArgumentException($"'{words[0]}' is nothing that a person has");
        var wanted = method.GetParameters();
        // Word 0 is the method, so the parameter at position p takes word p + 1. "brows gold 0.03"
        // sets color and thick, and leaves slant and raised at their defaults. Surplus words are
        // ignored.
        method.Invoke(this, [.. wanted.Select(each => Value(each, words.ElementAtOrDefault(each.Position + 1)))]);
    }

    /// <summary>
    /// Turns a word into the type of its parameter. A type other than Ink and float gets the bare
    /// string, so a method with, say, an int parameter needs a new case here. Numbers have a
    /// decimal point whatever the culture of the machine.
    /// </summary>
    object? Value(ParameterInfo wanted, string? word) =>
        word == null ? wanted.DefaultValue
        : wanted.ParameterType == typeof(Ink) ? colors.Find(word) ?? throw new ArgumentException($"'{word}' is no colour")
        : wanted.ParameterType == typeof(float) ? float.Parse(word, CultureInfo.InvariantCulture)
        : word;

    public void Size(float wide, float high) => (_wide, _high) = (wide, high);

    /// <summary>Turns the person to the right, and leans the head to that side.</summary>
    public void Turn(float right, float lean = 0) => (_turn, _lean) = (right, -lean);

    /// <summary>
    /// Call it once, after the last Give: it appends the joined skin and hair to _head, and a
    /// second call would append them again.
    /// </summary>
    public IEnumerable<Piece> Stand(float aside)
    {
        _head.Add(new(Join(0.05f, [.. _skin]), _skinColor, 0, _makeUp, IsSkin: true));
        if (_hair.Count > 0) Head(_hairColor, Join(0.07f, [.. _hair]));
        float scale = aside == 0 ? 1 : 0.74f;
        // Someone who shares the picture is drawn at 0.74. The shift down of 0.26 * 1.8 = 0.468
        // keeps the level y = -1.8 where it was: -1.8 * 0.74 - 0.468 = -1.8. The person on the
        // left also stands back: at aside = -0.7, z is -0.35.
        var place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(aside, (scale - 1) * 1.8f, Math.Min(0, aside) / 2);
        // Matrices apply from left to right: the size about the neck first, then turn and lean,
        // then the place in the picture.
        var head = Matrix4x4.CreateScale(_wide, _high, _wide, Neck) * Frame(Neck, 2, _turn, _lean) * place;
        var body = Frame(default, 0, _turn * 0.6f, 0) * place;
        foreach (var piece in _head)
        {
            piece.IsHead = true;
            // The head may be stretched unevenly. The smaller factor keeps the scaled distance
            // from exceeding the real one, so a ray does not step through the surface.
            piece.Place(head, scale * Math.Min(_wide, _high));
        }
        foreach (var piece in _body) piece.Place(body, scale);
        return [.. _head, .. _body];
    }

    void Head(Ink color, Solid solid, Func<Vector3, Vector3, Vector3>? dye = null) => _head.Add(new(solid, Light(color), color.Gloss, dye));
    void Body(Ink color, Solid solid, Func<Vector3, Vector3, Vector3>? dye = null) => _body.Add(new(solid, Light(color), color.Gloss, dye));

    /// <summary>
    /// Unpacks RRGGBB and squares each channel, so that light can be summed; Photograph.Shade takes
    /// the square root at the end. A channel of 128 becomes 0.502 * 0.502 = 0.252.
    /// </summary>
    public static Vector3 Light(Ink color)
    {
        var seen = new Vector3(color.Rgb >> 16 & 255, color.Rgb >> 8 & 255, color.Rgb & 255) / 255;
        return seen * seen;
    }

    // ---- the face -----------------------------------------------------------

    public void Face(Ink skin, string mouth = "smile", float nose = 0.1f, float jaw = 0.63f)
    {
        _face = Join(0.35f, Ball(0, 0.12f, 0, 0.76f, 0.74f, 0.72f), Ball(0, -0.26f, 0.06f, jaw, 0.52f, 0.62f));
        var tip = _face.Front(0, -0.15f, nose * 0.25f);
        _skin.AddRange([_face, Ball(0, tip.Y, tip.Z, nose, nose * 0.9f, nose)]);
        // Y is the green channel after squaring. Below 0.2, which is a green of 114 or less, the
        // lighter lips are taken so that they stand out from dark skin.
        Vector3 color = Light(skin), rosy = color * new Vector3(0.98f, 0.60f, 0.54f), lips = Light(color.Y < 0.2f ? LightLips : Lips);
        _skinColor = color;
        _body.Add(new(Rod(new(0, -0.6f, -0.08f), new(0, -1.15f, -0.08f), 0.27f, 0.3f), color, 0, IsSkin: true));
        // Runs for points in the head's own space, before Size and Turn, so the colours stay on
        // the face however it is moved.
        _makeUp = (point, plain) =>
        {
            // The tests below look at x and y alone; without this line the cheeks and mouth would
            // show on the back of the head too.
            if (point.Z < 0) return plain;
            // Measured in units of 0.2 from the middle of the cheek. The red is at its strongest
            // up to 0.04 away and gone at 0.24. Abs serves both cheeks.
            float fromCheek = new Vector2(Abs(point.X) - 0.44f, (point.Y + 0.26f) * 1.2f).Length() / 0.2f;
            float fromNose = new Vector2(point.X, point.Y + 0.16f).Length() / nose;
            plain = Vector3.Lerp(plain, rosy, 0.55f * Math.Clamp(1.2f - fromCheek, 0, 1));
            plain = Vector3.Lerp(plain, rosy, 0.4f * Math.Clamp(1.5f - fromNose, 0, 1));
            return Mouth(mouth, point.X, point.Y + 0.41f, lips, plain);
        };
    }

    /// <summary>
    /// Paints the mouth onto the skin, with x and y counted from its middle. A kind that is not
    /// named here is drawn as the plain smile.
    /// </summary>
    Vector3 Mouth(string kind, float x, float y, Vector3 lips, Vector3 skin)
    {
        if (kind == "hidden") return skin;
        if (kind == "laugh")                                                    // open: upper teeth and tongue
        {
            // The depth below the upper lip, a curve that is lowest in the middle. At x = 0 the
            // opening goes from y = 0.07 down to -0.12: teeth for the first 0.055, then dark, and
            // the tongue from 0.12 on.
            float below = 0.5f * x * x - y + 0.07f;
            if (below < 0 || x * x / 0.046f + (y - 0.07f) * (y - 0.07f) / 0.036f > 1) return skin;
            return below < 0.055f ? Light(_white) : below > 0.12f ? Light(0xE8737A) : lips * 0.5f;
        }
        var (half, deep, slant) = kind switch { "small" => (0.12f, 0.045f, 0f), "wry" => (0.2f, 0.095f, 0.16f), _ => (0.2f, 0.095f, 0f) };
        // share runs from -1 to 1 between the corners of the mouth, and slope is the steepness of
        // the curve there. A smile is at -0.057 in the middle and 0.038 at the corners.
        float share = Math.Clamp(x / half, -1, 1), slope = 2 * deep * share / half + slant;
        float aside = x - share * half, above = y - deep * (share * share - 0.6f) - slant * share * half;
        // Dividing by 1 + slope² turns the height above the curve into a distance across it, so
        // the line is not thicker where it is steep. Beyond the corners aside grows, which rounds
        // the ends.
        return Sqrt(aside * aside + above * above / (1 + slope * slope)) < 0.03f - 0.008f * share * share ? lips : skin;
    }

    public void Ears() => _skin.Add(Ball(0.79f, -0.06f, -0.04f, 0.1f, 0.16f, 0.09f).Twice());

    public void Eyes(float size = 1)
    {
        if (isSmall) size *= 1.2f;
        // The eyes are made one by one, as the glint is on the same side of both, towards the sun,
        // and its place differs from eye to eye.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var at = _face.Front(side * 0.275f, 0);
            float wide = 0.074f * size, high = 0.1f * size;
            Vector2 glint = new(at.X - wide * 0.3f, at.Y + high * 0.38f);
            Head(Eye with { Gloss = 0.25f }, Ball(at.X, at.Y, at.Z - 0.012f, wide, high, 0.045f), (point, dark) =>
                (new Vector2(point.X, point.Y) - glint).Length() < wide * 0.34f ? new(1.3f) : dark);
        }
    }

    /// <summary>Closed eyes, as of somebody who laughs or hums.</summary>
    public void Closed()
    {
        var lid = Enumerable.Range(-3, 7).Select(i => _face.Front(0.275f + i * 0.033f, 0.03f - 0.0083f * i * i));
        Head(Eye, Curve(0.024f, [.. lid]).Twice());
    }

    public void Brows(Ink color, float thick = 0.025f, float slant = 0.028f, float raised = 0)
    {
        // Five points in an arch whose ends are 0.035 lower. A positive slant lowers the outer end
        // and lifts the inner one; raised lifts just the brow at positive x.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Head(color, Curve(thick, [.. Enumerable.Range(-2, 5).Select(i => _face.Front(
                side * (0.285f + i * 0.0575f), 0.245f - 0.00875f * i * i - slant * i / 2 + (side > 0 ? raised : 0), 0.004f))]));
    }

    public void Glasses(Ink color)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var at = _face.Front(side * 0.285f, -0.01f, 0.06f);
            // The distance to a ring: first to a circle of radius 0.185 in x and y, then, together
            // with z, to a wire 0.022 thick around it.
            Head(color, point =>
                new Vector2(new Vector2(point.X - at.X, point.Y - at.Y).Length() - 0.185f, point.Z - at.Z).Length() - 0.022f);
            Head(color, Rod(at + new Vector3(side * 0.18f, 0.03f, -0.01f), new(side * 0.8f, 0.03f, 0.05f), 0.02f, 0.02f));
        }
        Head(color, Curve(0.02f, _face.Front(-0.1f, 0.02f, 0.06f), _face.Front(0, 0.05f, 0.075f), _face.Front(0.1f, 0.02f, 0.06f)));
    }

    public void Freckles()
    {
        foreach (var (x, y) in new[] { (0.33f, -0.16f), (0.43f, -0.2f), (0.53f, -0.15f), (0.39f, -0.27f), (0.5f, -0.27f) })
            Head(0xC8804E, Ball(x, y, _face.Front(x, y).Z - 0.008f, 0.02f, 0.02f, 0.02f).Twice());
    }

    public void Moustache(Ink color, float size = 1)
    {
        Vector3 nose = new(0.09f, -0.32f, 0.8f), middle = new(0.26f, -0.375f, 0.76f), end = new(0.47f, -0.29f, 0.64f);
        Head(color, Join(0.05f, Rod(nose, middle, 0.11f * size, 0.095f * size), Rod(middle, end, 0.095f * size, 0.03f * size)).Twice());
    }

    public void Beard(Ink color, float length = 0.1f)
    {
        // length moves the lower ball down by half and makes it higher by 0.6 of itself, so the
        // beard grows downwards while its upper end hardly moves.
        var chin = Join(0.18f, Ball(0, -0.36f, 0.1f, 0.78f, 0.56f, 0.7f),
            Ball(0, -0.62f - length * 0.5f, 0.2f, 0.5f, 0.3f + length * 0.6f, 0.46f), Ball(0.68f, 0, -0.02f, 0.13f, 0.42f, 0.2f).Twice());
        Head(color, chin.Carved(new(0, -0.4f, 0.1f), 14, 9)
            .Cut(Join(0.1f, Ball(0, 0.08f, 0.85f, 0.62f, 0.4f, 0.62f), Ball(0, -0.39f, 0.9f, 0.24f, 0.12f, 0.4f)), 0.06f));
    }
}
