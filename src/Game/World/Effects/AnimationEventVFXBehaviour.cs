namespace Hollowmere.World;

/// <summary>Groups of particles, which a clip starts and stops by their numbers: <c>call method="VfxEvent(0)"</c>.</summary>
public sealed class AnimationEventVFXBehaviour : Behaviour
{
    public enum VfxAction { Clear = -1, Stop, Play }

    [Wire]
    public sealed class VfxChannel
    {
        public string ChannelName { get; private set; } = "";
        public VfxAction ActionID { get; private set; } = VfxAction.Play;

        /// <summary>Whether the particles of the channel go on until <see cref="StopLooping"/>.</summary>
        public bool IsLoop { get; private set; }
        public List<Particles> ParticleSystemAssets { get; private set; } = [];
    }

    [Wire]
    public List<VfxChannel> VfxList { get; private set; } = [];

    /// <summary>Starts, stops or clears the particles of the channel with this number. Does nothing if there is no such channel.</summary>
    public void VfxEvent(int listId)
    {
        if (listId < 0 || listId >= VfxList.Count) return;
        foreach (var system in VfxList[listId].ParticleSystemAssets)
        {
            if (VfxList[listId].ActionID == VfxAction.Play) system.Play();
            else system.Stop();
            if (VfxList[listId].ActionID == VfxAction.Clear) system.Clear();
        }
    }

    /// <summary>Lets all particles end after their current pass.</summary>
    public void StopLooping()
    {
        foreach (var channel in VfxList)
            foreach (var system in channel.ParticleSystemAssets) system.Loop = false;
    }

    protected override void WhenCreated()
    {
        foreach (var channel in VfxList)
            foreach (var system in channel.ParticleSystemAssets) (system.AtOnce, system.Loop) = (false, system.Loop && channel.IsLoop);
    }
}
