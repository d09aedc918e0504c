// The runtime is process-wide, so tests of one assembly run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
