namespace Hollowmere.World;

/// <summary>Tells the interface above the turntable what happens while a container opens, in this order.</summary>
public interface ITurntableContainerPrefabUI
{
    /// <summary>Called when the lid begins to rise, and light comes out.</summary>
    void HideRoulettePanel();
    void ShowTrainInfoPanel(int trainId);

    /// <param name="items">Everything in the container but the train.</param>
    void ShowArticles(IEnumerable<Item> items);

    void OnContainerOpened();
}
