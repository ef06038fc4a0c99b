namespace Hollowmere.Ui;

/// <summary>A part of the page around a track. The tab finds its modules anywhere in its template.</summary>
public abstract class MilestonesTabModuleBehaviour : OrvelKestraBehavior<PresentationContext>
{
    protected MilestonesTabParameters Parameters { get; private set; }
    protected MilestonesTab Tab { get; private set; } = null!;

    public virtual void Init(MilestonesTabParameters parameters, MilestonesTab tab) => (Parameters, Tab) = (parameters, tab);

    public virtual void Show() { }

    /// <summary>Also called if the module was not shown.</summary>
    public virtual void Hide() { }

    /// <summary>Whether there is something to show. The tab has content only if all its modules have.</summary>
    public virtual bool HasContent() => true;
}

/// <summary>A module that offers packs for sale.</summary>
public interface IShopOfferModule
{
    /// <summary>Adds the ids under which the store knows the packs.</summary>
    void AddReferenceIds(List<string> referenceIds);
}

/// <summary>A module for tracks with a pass. It refreshes when an offer arrives, or something is bought or claimed.</summary>
public abstract class PassModule : MilestonesTabModuleBehaviour
{
    protected MilestoneData Premium => Parameters.PremiumRewardPass!;
    protected RewardPassType PassType => Premium.PassType(Context);

    public override void Show()
    {
        this.SetActive(Parameters.PremiumRewardPass != null);
        if (Parameters.PremiumRewardPass == null) return;
        Refresh();
        RegisterEvent<MilestoneEvents.OnMilestoneCollected>(OnChanged);
        RegisterEvent<MilestoneEvents.OnEndlessChestClaimed>(OnChanged);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnChanged);
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnChanged);
        RegisterEvent<ShopEvents.OnSpecialOfferReceived>(OnChanged);
    }

    protected abstract void Refresh();

    void OnChanged<TEvent>(TEvent e) => ScheduleOnNextTick(Refresh);
}

/// <summary>For developers: claims all that is reached.</summary>
public sealed class MilestoneClaimAllModule : MilestonesTabModuleBehaviour
{
    [Wire] Button _button = null!;

    public override void Show()
    {
        _button.SetActive(Context.Settings.IsDevelopmentMode);
        _button.SetOnClickListener(() =>
        {
            ClaimAll(Parameters.Passes.PremiumId);
            ClaimAll(Parameters.Passes.FreeId);
        });
    }

    void ClaimAll(int trackId)
    {
        var milestones = Context.GetModel<IMilestoneModel>();
        if (milestones.IsLocked(trackId, out _)) return;
        for (int left = milestones.CountUnclaimed(trackId); left > 0; left--)
            Context.ProcessCommand(new CollectMilestoneCommandInput(trackId));
    }
}
