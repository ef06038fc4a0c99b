namespace Hollowmere.Models.Trains;

public sealed class TrainsSessionData
{
    public List<TrainSessionData> Trains { get; set; } = [];
}

/// <summary>The data of a train that the player owns or has just received from a container.</summary>
public sealed class TrainSessionData
{
    [JsonConstructor]
    public TrainSessionData() { }

    public TrainSessionData(int instanceId, int definitionId)
    {
        InstanceId = instanceId;
        DefinitionId = definitionId;
        Level = 1;
    }

    public int InstanceId { get; set; }
    public int DefinitionId { get; set; }
    public int Level { get; set; }

    /// <summary>If null, the train belongs to the region of its definition.</summary>
    public int? Region { get; set; }

    public TrainRoute Route { get; set; }
    public TrainLoad TrainLoad { get; set; }

    /// <summary>
    /// The load of a train that delivers to a job. It only counts while the train is under way, since the job has already received it.
    /// </summary>
    public TrainLoad JobTrainLoad { get; set; }

    public TrainSessionData Clone() => (TrainSessionData)MemberwiseClone();
    public override string ToString() => $"Train definition={DefinitionId} instance={InstanceId}";
}
