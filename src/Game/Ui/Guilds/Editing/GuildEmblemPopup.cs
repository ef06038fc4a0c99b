namespace Hollowmere.Ui;

[PopupData(PopupIds.GuildEmblem)]
public sealed record GuildEmblemParameters(GuildEmblem Emblem);

public static class GuildPopupEvents
{
    public readonly record struct OnGuildEmblemChanged(GuildEmblem Emblem) : IEvent;
}

/// <summary>Lets the player compose an emblem, or get a random one.</summary>
public sealed class GuildEmblemPopup : MerrowPopup<GuildEmblemParameters>
{
    [Wire] public GuildEmblemView Emblem { get; private set; } = null!;
    [Wire] public GuildColorPicker BaseColorPicker { get; private set; } = null!;
    [Wire] public GuildColorPicker StyleColorPicker { get; private set; } = null!;
    [Wire] public GuildSpritePicker StyleSpritePicker { get; private set; } = null!;
    [Wire] public GuildSpritePicker ImageSpritePicker { get; private set; } = null!;
    [Wire] public Button ConfirmButton { get; private set; } = null!;
    [Wire] public Button RandomizeButton { get; private set; } = null!;

    GuildEmblem _emblem;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        RandomizeButton.SetOnClickListener(() => Show(Context.GetModel<IGuildModel>().GetRandomEmblem()));
        ConfirmButton.SetOnClickListener(Confirm);
        Show(Parameters.Emblem);
    }

    void Show(GuildEmblem emblem)
    {
        var colors = Context.Definitions.Get<GuildEmblemColorDefinition>()!;
        var sprites = Context.Definitions.Get<GuildEmblemSpriteDefinition>()!;
        BaseColorPicker.Init(emblem.BaseColorId, colors, id => Change(_emblem with { BaseColorId = id }));
        StyleColorPicker.Init(emblem.StyleColorId, colors, id => Change(_emblem with { StyleColorId = id }));
        StyleSpritePicker.Init(emblem.StyleId, sprites.FindAll(static row => row.IsStyle), id => Change(_emblem with { StyleId = id }));
        ImageSpritePicker.Init(emblem.ImageId, sprites.FindAll(static row => row.IsImage), id => Change(_emblem with { ImageId = id }));
        Change(emblem);
    }

    void Change(GuildEmblem emblem) => Emblem.Init(_emblem = emblem);

    void Confirm()
    {
        TriggerEventAsync(new GuildPopupEvents.OnGuildEmblemChanged(_emblem));
        CloseSelf();
    }
}
