namespace Hollowmere.World;

/// <summary>What a container tells the interface above the turntable while it opens, in this order.</summary>
public interface ITurntableContainerPrefabUI
{
    /// <summary>Light comes out.</summary>
    void OnLidLifted();

    void HideRoulettePanel();
    void ShowTrainInfoPanel(int trainId);

    /// <param name="items">All but the train.</param>
    void ShowArticles(IEnumerable<Item> items);

    void OnContainerOpened();
}
