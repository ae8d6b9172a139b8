namespace OrvTests;

/// <summary>A process has one game host: tests that open one run in turn, beside those that need none.</summary>
[CollectionDefinition("host")]
public sealed class HostCollection;

/// <summary>
/// All clients of a process read the same tables. Tests that change a row of them run when nobody else does;
/// the next client loads the tables anew.
/// </summary>
[CollectionDefinition("changed tables", DisableParallelization = true)]
public sealed class ChangedTablesCollection;
