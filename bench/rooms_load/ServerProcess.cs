using System.Diagnostics;
using Drelan.Rooms.Udp;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>A server in a process of its own, so that its costs can be separated from those of its players.</summary>
internal sealed class ServerProcess : IDisposable
{
    /// <summary>The first word of a command line that starts this program as a server.</summary>
    public const string Command = "--serve";

    private readonly Process process;

    public ServerProcess(string kind)
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Command, kind])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        Port = int.Parse(process.StandardOutput.ReadLine()!, null);
    }

    public int Port { get; }

    public double ProcessorSeconds
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime.TotalSeconds;
        }
    }

    public double Megabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>
    /// Runs the server, or an attack, until the parent process closes the standard input. That happens at the latest when the
    /// parent ends.
    /// </summary>
    public static void Serve(string kind)
    {
        if (kind.Split(' ') is [AttackBenchmarks.Command, var port, var attack])
        {
            Console.WriteLine(0);
            AttackBenchmarks.Attack(int.Parse(port, null), int.Parse(attack, null), Task.Run(Console.In.ReadToEnd));
            return;
        }
        using IDisposable server = kind == "rooms" ? UdpServer.Start(0, everywhere: false)! : new Forwarder();
        Console.WriteLine(server is UdpServer rooms ? rooms.Port : ((Forwarder)server).Port);
        Console.In.ReadToEnd();
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }
}
