namespace Definitions;

/// <summary>The sounds that code plays by name. Their names are the keys of <see cref="GenericAudioClipDefinition"/>.</summary>
public enum GenericAudioClip
{
    popup_open, popup_close, collect_article_generic, build_building, upgrade_building, product_start, product_finished,
    drag_start, drop, collect_clicked, ok_clicked, can_not_click, container_purchase, container_open, container_collect,
    speed_up, train_disassemble, train_upgrade, whistle, collect_gold, gems, train_electric, train_steam, train_diesel,
    horn_electric, horn_steam, horn_diesel, warehouse_full, level_up, spin_started, spin_finished, container_drop, click
}
