namespace Hollowmere.Ui;

/// <summary>What the list of trains that are out looks like for guild trips and for all others.</summary>
[Wire]
public sealed class TrainFleetSettings : DataAsset
{
    Sprite _regularDispatcher = null!, _guildDispatcher = null!;

    public Sprite GetDispatcher(int contentCategory) => contentCategory == ContentCategory.Guild ? _guildDispatcher : _regularDispatcher;
}
