// Splits the tests among several processes, so that "dotnet test" uses all cores.
using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: TestFramework("Orvel.Game.Tests.SharedRun", "Game.Tests")]

namespace Orvel.Game.Tests;

/// <summary>Each process runs the test cases that no other has taken yet.</summary>
public sealed class SharedRun(IMessageSink diagnostics) : XunitTestFramework(diagnostics)
{
    // Folder with an empty file for each test case that a process has already started.
    private static readonly string? s_taken = Environment.GetEnvironmentVariable("TAKEN_CASES");

    // Let the games save to memory: waiting for the disk doubled the test time.
    static SharedRun()
    {
        if (Directory.Exists("/dev/shm"))
            Environment.SetEnvironmentVariable("TMPDIR", "/dev/shm");
    }

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) =>
        new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    // Takes a case by creating its file, which only one process can do.
    private static bool Take(IXunitTestCase test)
    {
        if (s_taken == null)
            return true;
        string file = Path.Combine(s_taken, test.UniqueID);
        try
        {
            new FileStream(file, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(file))
        {
            return false;
        }
    }

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink diagnostics)
        : XunitTestFrameworkExecutor(assembly, source, diagnostics)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var run = new Run(TestAssembly, cases, DiagnosticMessageSink, results, options);
            await run.RunAsync();
        }
    }

    private sealed class Run(
        ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink diagnostics, IMessageSink results, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, diagnostics, results, options)
    {
        protected override async Task<RunSummary> RunTestCollectionAsync(
            IMessageBus bus, ITestCollection collection, IEnumerable<IXunitTestCase> cases, CancellationTokenSource cancellation)
        {
            var summary = new RunSummary();
            foreach (IXunitTestCase test in cases)
            {
                if (Take(test))
                    summary.Aggregate(await base.RunTestCollectionAsync(bus, collection, [test], cancellation));
            }
            return summary;
        }
    }
}
