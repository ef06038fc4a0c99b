/*
 * Measures what it costs to send a command through the command processor, against merely creating
 * the records that it leaves behind. BuyAll passes 10,000 purchases to the processor, which
 * validates and executes them on a Depot and hands them on to a queue that collects them.
 * MakeRecords builds the same number of records by hand as the baseline.
 */
namespace Hollowmere.Benchmarks;

public sealed class Commands : Topic
{
    const int Bought = 10_000;

    public sealed class Depot { public int Wagons { get; set; } }

    sealed record Buy(int Count) : ICommandInputData;

    sealed record Bill : ICommandOutputData
    {
        public List<IEventLog> Events { get; } = [];
    }

    [Command("Depot:Buy")]
    sealed class BuyCommand : CommandBase<Depot, Buy>
    {
        /// <summary>
        /// A count of zero or less fails with code 1. The benchmark buys one at a time, so its
        /// commands pass.
        /// </summary>
        protected override ValidationResult Validate(Buy input) => input.Count > 0 ? Pass() : Fail(1);

        protected override ICommandOutputData Execute(Buy input)
        {
            Context.Wagons += input.Count;
            return new Bill();
        }
    }

    /// <summary>Collects commands in batches as the game does, but sends none.</summary>
    sealed class Queue : IBackendFacade
    {
        /// <summary>
        /// This is null until Clear has run, so Clear must come before the first command.
        /// </summary>
        CommandsSender? _sender;

        /// <summary>
        /// A new sender drops whatever the last run collected, so runs do not pile up on each
        /// other.
        /// </summary>
        public void Clear() => _sender = new CommandsSender(new BackendConfiguration(), null, new BackendTime(), null!, null!, null);
        public string GetUrl(string name) => "";
        public void SendCommand(CommandData command, bool sendAsap) => _sender!.AddCommand(command, sendAsap);
        public void SendAsyncCommand(CommandData command) => throw new NotSupportedException();
    }

    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly CommandProcessor<Depot> _processor = new(new Depot(), verbose: false);
    readonly Queue _queue = new();

    public Commands() => _processor.InjectNetworkProcessor(new CommandsProcessor(_queue));

    public override void Measure()
    {
        Ratio("a command found, validated, executed and queued / its records made alone", 4, BuyAll, MakeRecords);
        // The time is that of a whole run divided by its commands: a best run of 5,000 µs prints
        // 0.5.
        Print("a command found, validated, executed and queued", Best(BuyAll).TotalMicroseconds / Bought, 1, "µs");
        Garbage("what a command leaves beside its own records, of 10,000 commands", 1_000, BuyAll, MakeRecords);
    }

    public override void Dispose()
    {
        _game.Dispose();
        base.Dispose();
    }

    void BuyAll()
    {
        _queue.Clear();
        for (int i = 0; i < Bought; i++) _processor.Process(new Buy(1));
    }

    /// <summary>Makes the same records in the same batches, but nothing else.</summary>
    static void MakeRecords()
    {
        // This is the generic queue of the library, not the nested Queue above.
        var batches = new Queue<CommandCollection>();
        var batch = new CommandCollection(1, transactional: false);
        for (int i = 0; i < Bought; i++)
        {
            batch.Commands.Add(new CommandData { Command = "Depot:Buy", Parameters = new Buy(1), Events = new Bill().Events });
            // A batch is closed once it holds 21 commands. 10,000 commands make 476 full batches,
            // and the last 4 stay in an open one.
            if (batch.Commands.Count <= 20) continue;
            batches.Enqueue(batch);
            batch = new CommandCollection(i, transactional: false);
        }
    }
}
