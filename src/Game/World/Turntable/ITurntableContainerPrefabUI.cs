namespace Hollowmere.World;

/// <summary>The interface above the turntable. A container tells it what to hide and to show while it drops and opens.</summary>
public interface ITurntableContainerPrefabUI
{
    void HideCloseButton();
    void HideLoadingPanel();
    void HideContainerList();
    void ShowTrainInfoPanel(int trainId);

    /// <param name="items">Everything in the container but the train.</param>
    void ShowArticles(IEnumerable<Item> items);

    void OnContainerOpened();

    /// <summary>Called when the lid begins to rise, and light comes out.</summary>
    void HideRoulettePanel();
}
