using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCaseOrderer(typeof(OrvTests.Share))]

namespace OrvTests;

/// <summary>
/// A process runs one game at a time, so several processes share the tests: with TEST_SHARE=2/4 this one runs the second of
/// four shares, and without it all. Rows of theories are dealt out singly when the runner is told to enumerate them.
/// </summary>
public sealed class Share : ITestCaseOrderer
{
    public IReadOnlyCollection<TCase> OrderTestCases<TCase>(IReadOnlyCollection<TCase> testCases) where TCase : notnull, ITestCase
    {
        var share = (Environment.GetEnvironmentVariable("TEST_SHARE") ?? "1/1").Split('/');
        var (own, count) = (int.Parse(share[0], CultureInfo.InvariantCulture), int.Parse(share[1], CultureInfo.InvariantCulture));
        return DefaultTestCaseOrderer.Instance.OrderTestCases([.. testCases.Where(test => LotOf(test) % count == own - 1)]);
    }

    // The same in every process, unlike a string's own hash code.
    static int LotOf(ITestCase test) => BitConverter.ToUInt16(SHA256.HashData(Encoding.UTF8.GetBytes(test.TestCaseDisplayName)));
}
