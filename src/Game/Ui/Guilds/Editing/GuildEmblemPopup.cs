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
    [Wire] GuildEmblemView _preview = null!;
    [Wire] GuildEmblemPicker _baseColorPicker = null!, _styleColorPicker = null!, _styleSpritePicker = null!, _imageSpritePicker = null!;
    [Wire] Button _confirmButton = null!, _randomizeButton = null!;

    GuildEmblem _emblem;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        var colors =
            Context.Definitions.Get<GuildEmblemColorDefinition>()!.ConvertAll(static row => new EmblemPiece(row.Id, null, row.Color));
        _baseColorPicker.Init(colors, id => Show(_emblem with { BaseColorId = id }));
        _styleColorPicker.Init(colors, id => Show(_emblem with { StyleColorId = id }));
        _styleSpritePicker.Init(Sprites(static row => row.IsStyle), id => Show(_emblem with { StyleId = id }));
        _imageSpritePicker.Init(Sprites(static row => row.IsImage), id => Show(_emblem with { ImageId = id }));
        _randomizeButton.SetOnClickListener(() => Show(Context.GetModel<IGuildModel>().GetRandomEmblem()));
        _confirmButton.SetOnClickListener(Confirm);
        Show(Parameters.Emblem);
    }

    static List<EmblemPiece> Sprites(Predicate<GuildEmblemSpriteDefinition> kind) =>
        Context.Definitions.Get<GuildEmblemSpriteDefinition>()!.FindAll(kind)
            .ConvertAll(static row => new EmblemPiece(row.Id, row.SpriteId, null));

    void Show(GuildEmblem emblem)
    {
        _preview.Init(_emblem = emblem);
        _baseColorPicker.Select(emblem.BaseColorId);
        _styleColorPicker.Select(emblem.StyleColorId);
        _styleSpritePicker.Select(emblem.StyleId);
        _imageSpritePicker.Select(emblem.ImageId);
    }

    void Confirm()
    {
        TriggerEventAsync(new GuildPopupEvents.OnGuildEmblemChanged(_emblem));
        CloseSelf();
    }
}
