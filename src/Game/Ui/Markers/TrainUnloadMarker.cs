using Hollowmere.Presentation;
using Hollowmere.World;
using Corvane.Common.Utils;

namespace Hollowmere.Ui;

/// <summary>Over a train that waits to be unloaded: what it brings.</summary>
public sealed class TrainUnloadMarker : Marker
{
    [Wire] Button _button = null!;
    [Wire] Image _icon = null!;

    public void Init(WorldTrainData data, Action onClick)
    {
        Context.Assets.LoadArticleSprite(_icon, data.Cargo);
        _button.SetOnClickListener(onClick);
    }
}
