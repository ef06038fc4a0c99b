/*
 * Follows a command from its input to the network: the processor finds the command for the input's
 * type, validates, executes and passes on the result if the command is meant to be sent.
 * BuyCommand can stop at validation or execution, PaintCommand has no name to send and Unknown has
 * no command here. Network only records what reaches it.
 */
namespace Hollowmere.CoreTests;

public sealed class CommandProcessorTests
{
    public sealed class Depot { public int Trains; }

    sealed record Output(List<IEventLog> Events) : ICommandOutputData;
    sealed record Buy(int Count) : ICommandInputData;
    sealed record Paint : ICommandInputData;
    sealed record Unknown : ICommandInputData;

    [Command("Depot:Buy", SendImmediately = true)]
    sealed class BuyCommand : CommandBase<Depot, Buy>
    {
        /// <summary>
        /// One shared output, since a new one per call would count as garbage in the last test.
        /// </summary>
        static readonly Output Done = new([]);

        protected override ValidationResult Validate(Buy input) => input.Count > 0 ? Pass() : Fail(7);

        protected override ICommandOutputData? Execute(Buy input)
        {
            // Null means that nothing was done, so it is returned before the depot changes.
            if (input.Count > 1_000) return null;
            Context.Trains += input.Count;
            return Done;
        }
    }

    [Command]
    sealed class PaintCommand : CommandBase<Depot, Paint>
    {
        protected override ICommandOutputData Execute(Paint input)
        {
            // Doubling instead of adding makes the order of execution visible in the sum.
            Context.Trains *= 2;
            return new Output([]);
        }
    }

    sealed class Network : INetworkCommandProcessor
    {
        /// <summary>
        /// The room is reserved in advance, so that a growing list does not spoil the measurement
        /// of garbage.
        /// </summary>
        public readonly List<(ICommandInputData Input, string Name)> Sent = new(20_000);

        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute) =>
            Sent.Add((input, attribute.CommandName));
    }

    readonly Depot _depot = new();
    readonly Network _network = new();
    readonly CommandProcessor<Depot> _processor;

    public CommandProcessorTests() => _processor = new CommandProcessor<Depot>(_depot, verbose: false);

    [Fact]
    public void Only_what_is_valid_executed_and_named_reaches_the_network()
    {
        _processor.Process(new Buy(1));                                  // before there is a network
        _processor.InjectNetworkProcessor(_network);
        foreach (ICommandInputData input in new ICommandInputData[] { new Buy(2), new Buy(0), new Buy(5_000), new Paint(), new Unknown() })
            _processor.Process(input);
        // 1 + 2 = 3, the two refused purchases add nothing, and painting doubles it to 6.
        Assert.Equal(6, _depot.Trains);
        // The purchase made before there was a network is not sent later. Records compare by
        // value, so a new Buy(2) equals the sent one.
        Assert.Equal([(new Buy(2), "Depot:Buy")], _network.Sent);
    }

    [Fact]
    public void Validation_tells_the_code()
    {
        Assert.Equal(7, _processor.Validate(new Buy(0)).Code);
        Assert.False(_processor.Validate(new Paint()).IsFail);
        Assert.Equal(-1, _processor.Validate(new Unknown()).Code);
    }

    [Fact]
    public void A_command_costs_no_garbage()
    {
        _processor.InjectNetworkProcessor(_network);
        var input = new Buy(1);
        // The first run pays for whatever is allocated only once, outside the measurement.
        _processor.Process(input);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 1_000; i++) _processor.Process(input);
        }));
    }
}
