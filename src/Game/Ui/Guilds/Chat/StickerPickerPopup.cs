/*
 * Fills a popup with one button per sticker definition and sends the chosen sticker to the channel
 * in the parameters. Init returns the old children to the pool first, or a second run would list
 * the stickers twice. StickerBehaviour also draws the stickers in the chat, where the button may
 * be missing.
 */
namespace Hollowmere.Ui;

[PopupData(PopupIds.StickerPicker)]
public readonly record struct StickerPickerParameters(string? ChannelId);

/// <summary>All stickers. The chosen one is sent at once.</summary>
public sealed class StickerPickerPopup : MerrowPopup<StickerPickerParameters>
{
    [Wire] UiRect _stickerParent = null!;
    [Wire] StickerBehaviour _stickerPrefab = null!;

    protected override void Init()
    {
        Context.Pool.ReturnChildren(_stickerPrefab, _stickerParent);
        foreach (var sticker in Context.Definitions.Get<StickerDefinition>()!)
            Context.Pool.Retrieve(_stickerPrefab, _stickerParent)!.Init(sticker, Select);
    }

    void Select(int stickerId)
    {
        // A further click while the popup closes would otherwise send a second sticker.
        if (State == PopupState.Closing) return;
        if (Parameters.ChannelId is { } channel) Context.ProcessCommand(new SendStickerInput(channel, stickerId));
        CloseSelf();
    }
}

public sealed class StickerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _stickerImage = null!;
    [Wire] Button? _stickerButton;

    public void Init(StickerDefinition? sticker, Action<int>? onSelected)
    {
        Context.Assets.LoadSprite(_stickerImage, sticker?.SpriteId);
        if (sticker != null) _stickerButton?.SetOnClickListener(() => onSelected?.Invoke(sticker.Id));
    }
}
