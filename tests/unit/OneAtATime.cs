// The world, the clock and the content are shared by the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
