using Xunit.Sdk;
using Xunit.v3;

// Applications follow one another and share one definitions store.
[assembly: Parallelization(Mode = ParallelMode.None)]
