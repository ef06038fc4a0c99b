using System.Globalization;
using Corvane.Common.Localization;
using Definitions;
using Definitions.Game;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Player;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;
using Utils.Layout.VirtualLayout;

namespace Hollowmere.Ui;

/// <summary>Shows one wish that a train must meet.</summary>
public abstract class JobRequirementBehaviour : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<JobRequirementData>
{
    public Component Component => this;

    public abstract void Init(JobRequirementData data);
    public abstract bool IsHandled(JobRequirementData data);
}

public sealed class JobPowerRequirementBehaviour : JobRequirementBehaviour
{
    [Wire] Text _text = null!;

    public override bool IsHandled(JobRequirementData data) => data.Type == TrainRequirement.Power;
    public override void Init(JobRequirementData data) => _text.Value = data.Value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>A region by its number, or by its distance from the player's.</summary>
public sealed class JobRegionRequirementBehaviour : JobRequirementBehaviour
{
    [Wire] Text _text = null!;

    public override bool IsHandled(JobRequirementData data) => data.Type is TrainRequirement.Region or TrainRequirement.RelativeRegion;

    public override void Init(JobRequirementData data)
    {
        int region = data.Type == TrainRequirement.Region
            ? data.Value
            : Math.Max(1, (Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0) + data.Value);
        _text.Value = region.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>An era, a rarity or a kind of content, by its picture.</summary>
public sealed class JobBadgeRequirementBehaviour : JobRequirementBehaviour
{
    [Wire] Image _icon = null!;

    public override bool IsHandled(JobRequirementData data) =>
        data.Type is TrainRequirement.Era or TrainRequirement.Rarity or TrainRequirement.ContentCategory;

    public override void Init(JobRequirementData data) => Context.Assets.LoadSprite(_icon, data.Type switch
    {
        TrainRequirement.Era => Context.Definitions.Get<EraDefinition>(data.Value).SpriteId,
        TrainRequirement.Rarity => Context.Definitions.Get<RarityDefinition>(data.Value).SpriteId,
        _ => Context.Definitions.Get<ContentCategoryDefinition>(data.Value).SpriteId,
    });
}

public sealed class JobTrainRequirementBehaviour : JobRequirementBehaviour
{
    [Wire] Text _name = null!;
    [Wire] Image _icon = null!;

    public override bool IsHandled(JobRequirementData data) => data.Type == TrainRequirement.TrainId;

    public override void Init(JobRequirementData data)
    {
        var train = Context.Definitions.Get<TrainDefinition>(data.Value);
        _name.Value = train.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_icon, train);
    }
}
