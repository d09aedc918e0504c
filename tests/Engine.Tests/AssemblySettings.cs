// All tests share one `Runtime.Current`, so they must run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
