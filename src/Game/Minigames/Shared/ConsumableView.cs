/*
 * Shows one helper with the count from IConsumableModel, which is read again at each refresh and
 * not kept here. Init chooses the helper and the event whose shop a click opens;
 * OnConsumableChanged then keeps the count current. The name, button, animation target and holder
 * are optional, so layouts can omit them.
 */
using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Definitions;
using Hollowmere.Models.Consumable;
using Hollowmere.Ui;

namespace Hollowmere.Minigames;

/// <summary>A helper and how many of it the player owns. A click leads to more.</summary>
public sealed class ConsumableView : RefreshingView
{
    [Wire] Image _image = null!;
    [Wire] Text _countText = null!;
    [Wire] Text? _nameText;
    [Wire] Button? _button;
    [Wire] ItemAnimationTarget? _animationTarget;

    /// <summary>Shown while he owns none.</summary>
    [Wire] SceneObject? _buttonHolder;

    ConsumableDefinition? _definition;

    public void Init(int definitionId, int eventId, Action? onCloseShop = null)
    {
        _definition = Context.Definitions.Get<ConsumableDefinition>(definitionId);
        Context.Assets.LoadSprite(_image, _definition);
        _animationTarget?.SetHandledId(ItemCategory.Consumable, definitionId);
        _button?.SetOnClickListener(() => Context.ShowConsumableShop(eventId, onCloseShop));
        Refresh();
    }

    /// <summary>
    /// Not filtered by id: a change to another helper only reads the same count again.
    /// </summary>
    protected override void WhenCreated() => RefreshOn<ConsumableEvents.OnConsumableChanged>();

    protected override void Refresh()
    {
        // The event can arrive before Init has chosen a helper.
        if (_definition == null) return;
        int count = Context.GetModel<IConsumableModel>().ById(_definition.Id);
        _countText.Value = $"{count}";
        _nameText?.Value = _definition.NameLocaKey.Translate();
        _buttonHolder?.Active = count == 0;
    }
}
