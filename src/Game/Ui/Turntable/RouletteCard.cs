namespace Hollowmere.Ui;

/// <summary>One card of the roulette. It can be turned over, and stands out in the middle of the strip.</summary>
public abstract class RouletteCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _mainButton = null!;
    [Wire] FourwayGradient _gradient = null!;
    [Wire] Text _nameLabel = null!;

    /// <summary>The part that only the card in the middle has, behind the picture.</summary>
    [Wire] CanvasGroup _highlight = null!;

    /// <summary>The same in front of the picture.</summary>
    [Wire] CanvasGroup? _frontHighlight;
    [Wire, Plays("Hide Show")] MotionGraph _rivu = null!;

    /// <summary>How large the card in the middle is, and how far the others step aside.</summary>
    [Wire] float _focusedScale = 1.27f, _room = 36;

    bool _isHidden;

    /// <summary>Turns the card over until it is filled again.</summary>
    public void Hide(float delay)
    {
        _isHidden = true;
        _rivu.StopAndSendEvent("Hide", new FlowData { ["delay"] = delay });
    }

    /// <param name="distance">From the middle of the strip, in cards.</param>
    /// <param name="strength">How much the card in the middle stands out, from 0 to 1.</param>
    public void Focus(float distance, float strength)
    {
        float aside = Math.Clamp(distance, -1, 1), share = (1 - MathF.Abs(aside)) * strength;
        var face = _mainButton.Object.Rect!;
        face.AnchoredPosition = new(aside * _room * strength, 0);
        face.LocalScale = new Vector3(float.Lerp(1, _focusedScale, share));
        _highlight.Alpha = share;
        _frontHighlight?.Alpha = share;
    }

    protected void Init(Item reward, RarityDefinition rarity, Image picture, Action onClick)
    {
        Context.Assets.LoadSprite(picture, reward, out var visuals);
        _nameLabel.Value = visuals.Name.TranslateOrDefault();
        _gradient.SetColors(rarity.BackgroundGradient);
        _mainButton.SetOnClickListener(onClick);
        if (_isHidden) _rivu.Send("Show");
        _isHidden = false;
    }
}

/// <summary>A card with goods that can be won.</summary>
public sealed class ColoredArticleButton : RouletteCard
{
    [Wire] Text _amountText = null!;
    [Wire] Image _iconImage = null!;

    public void Init(Item item, Action onClick)
    {
        Init(item, item.GetRarity(Context), _iconImage, onClick);
        _amountText.Value = $"×{item.Amount:N0}";
    }
}
