using Xunit.Sdk;
using Xunit.v3;

// The tests run one after another, since all applications in a process share one definitions store.
[assembly: Parallelization(Mode = ParallelMode.None)]
