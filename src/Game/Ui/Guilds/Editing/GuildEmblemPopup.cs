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
    [Wire] public GuildEmblemPicker BaseColorPicker { get; private set; } = null!;
    [Wire] public GuildEmblemPicker StyleColorPicker { get; private set; } = null!;
    [Wire] public GuildEmblemPicker StyleSpritePicker { get; private set; } = null!;
    [Wire] public GuildEmblemPicker ImageSpritePicker { get; private set; } = null!;
    [Wire] public Button ConfirmButton { get; private set; } = null!;
    [Wire] public Button RandomizeButton { get; private set; } = null!;

    GuildEmblem _emblem;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var colors =
            Context.Definitions.Get<GuildEmblemColorDefinition>()!.ConvertAll(static row => new EmblemPiece(row.Id, null, row.Color));
        BaseColorPicker.Init(colors, id => Show(_emblem with { BaseColorId = id }));
        StyleColorPicker.Init(colors, id => Show(_emblem with { StyleColorId = id }));
        StyleSpritePicker.Init(Sprites(static row => row.IsStyle), id => Show(_emblem with { StyleId = id }));
        ImageSpritePicker.Init(Sprites(static row => row.IsImage), id => Show(_emblem with { ImageId = id }));
        RandomizeButton.SetOnClickListener(() => Show(Context.GetModel<IGuildModel>().GetRandomEmblem()));
        ConfirmButton.SetOnClickListener(Confirm);
        Show(Parameters.Emblem);
    }

    static List<EmblemPiece> Sprites(Predicate<GuildEmblemSpriteDefinition> kind) =>
        Context.Definitions.Get<GuildEmblemSpriteDefinition>()!.FindAll(kind)
            .ConvertAll(static row => new EmblemPiece(row.Id, row.SpriteId, null));

    void Show(GuildEmblem emblem)
    {
        Emblem.Init(_emblem = emblem);
        BaseColorPicker.Select(emblem.BaseColorId);
        StyleColorPicker.Select(emblem.StyleColorId);
        StyleSpritePicker.Select(emblem.StyleId);
        ImageSpritePicker.Select(emblem.ImageId);
    }

    void Confirm()
    {
        TriggerEventAsync(new GuildPopupEvents.OnGuildEmblemChanged(_emblem));
        CloseSelf();
    }
}
