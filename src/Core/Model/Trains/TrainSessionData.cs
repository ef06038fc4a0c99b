namespace Hollowmere.Models.Trains;

public sealed class TrainsSessionData
{
    public List<TrainSessionData> Trains { get; set; } = [];
}

/// <summary>An owned train on the wire; also one that comes out of a container.</summary>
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

    /// <summary>Without one the train belongs to its definition's region.</summary>
    public int? Region { get; set; }

    public TrainRoute Route { get; set; }
    public TrainLoad TrainLoad { get; set; }

    /// <summary>What a train carries to a job. It counts only while the train is on its way: the job has it already.</summary>
    public TrainLoad JobTrainLoad { get; set; }

    public TrainSessionData Clone() => (TrainSessionData)MemberwiseClone();
    public override string ToString() => $"Train definition={DefinitionId} instance={InstanceId}";
}
