using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Name, picture and kind of the train.</summary>
public sealed class TrainVisualsModule : DispatchableTrainModule
{
    [Wire] Text _nameText = null!;
    [Wire] Text _rarityText = null!;
    [Wire] Image _trainImage = null!;
    [Wire] Image _eraImage = null!;
    [Wire] FourwayGradient _rarityGradient = null!;

    protected override void OnInit()
    {
        var definition = Train.Definition;
        _nameText.Value = definition.NameLocaKey.Translate();
        _rarityText.Value = definition.GetTrainRarityLoca().Translate();
        Context.Assets.LoadSprite(_trainImage, definition);
        Context.Assets.LoadSprite(_eraImage, definition.Era.SpriteId);
        _rarityGradient.Show(definition.Rarity.BackgroundGradient);
    }
}
