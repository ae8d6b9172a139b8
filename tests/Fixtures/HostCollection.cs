namespace OrvTests;

/// <summary>
/// A process has one game host and one set of loaded tables. Tests that open a host run in turn, after all others, so they may
/// change rows: the next client loads the tables anew.
/// </summary>
[CollectionDefinition("host", DisableParallelization = true)]
public sealed class HostCollection;
