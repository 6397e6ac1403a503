using System.Runtime.InteropServices;
using System.Threading.Channels;
using Drelan.Rooms.Udp;

const string Usage = $"""
    rooms-server [port] [--local]

    Lets players share worlds of Kesh. Each of their games finds it by {RoomsAddress.Variable}=host:port.
      port      27655 unless given; it has to be open for UDP
      --local   for games on this machine only
    """;

if (args.Contains("--help"))
{
    Console.WriteLine(Usage);
    return 0;
}
var port = RoomsAddress.DefaultPort;
var local = args.Contains("--local");
var rest = args.Except(["--local"]).ToArray();
if (rest.Length > 1 || (rest.Length == 1 && (!int.TryParse(rest[0], out port) || port is < 1 or > 65535)))
{
    Console.Error.WriteLine(Usage);
    return 2;
}
using var server = UdpServer.Start(port, everywhere: !local);
if (server is null)
{
    Console.Error.WriteLine($"Port {port} is taken. Another server may be running already.");
    return 1;
}
// The console may be slow or closed: drop messages, so that the rooms never wait for it.
var complaints = Channel.CreateBounded<string>(new BoundedChannelOptions(1000) { FullMode = BoundedChannelFullMode.DropWrite });
server.Complained += text => complaints.Writer.TryWrite($"{DateTime.Now:T}  {text}");
_ = Task.Run(async () =>
{
    await foreach (var text in complaints.Reader.ReadAllAsync())
        Tell(text);
});
Tell($"Listening on port {server.Port}{(local ? " of this machine" : "")}. Ctrl+C ends it.");

using var end = new ManualResetEventSlim();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
var (told, messages) = ((-1, -1), 0L);
while (!end.Wait(TimeSpan.FromSeconds(10)))
{
    var now = server.Count();
    // Print nothing while nothing happens.
    if ((now.Rooms, now.Players) != told || now.Messages - messages > 100)
    {
        var pace = (now.Messages - messages) / 10;
        Tell($"{DateTime.Now:T}  {now.Rooms} rooms, {now.Players} players, {pace} messages a second");
    }
    (told, messages) = ((now.Rooms, now.Players), now.Messages);
}
Tell("Closed.");
return 0;

// The output may go to a file on a full disk, or may have been closed. The rooms must not end because of that.
static void Tell(string text)
{
    try
    {
        Console.WriteLine(text);
    }
    catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
    {
    }
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.Set();
}
