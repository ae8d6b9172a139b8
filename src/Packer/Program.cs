using OrvPacker;

// Packs the repository around the working folder, or the one named first, into its folder "packed" or the one named second.
var repository = args.ElementAtOrDefault(0) ?? Packer.FindRepository(Environment.CurrentDirectory);
try
{
    Packer.Pack(repository, args.ElementAtOrDefault(1) ?? Path.Combine(repository, "packed"));
    return 0;
}
catch (Exception error) when (error is ContentException or IOException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
