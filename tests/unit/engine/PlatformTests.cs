/*
 * Checks the engine's contact with the machine it runs on: saved preferences, the data folder, web
 * requests, ping and started programs. The web test runs its own small server in the same process,
 * and TestScene.Await waits for the tasks that the requests hand out. Preferences are static, so
 * the test that puts them on a file has to put them back into memory.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Touchline.Tests;

public class PlatformTests
{
    readonly TestScene _scene = new();

    [Fact]
    public void Preferences_outlive_the_run_and_a_broken_file()
    {
        // UseFile reads the file anew when called again. The second call therefore finds Volume 7
        // although it was deleted in memory after Save, and the third meets the cut-off JSON.
        Preferences.UseFile();
        try
        {
            Preferences.Set("Volume", 7);
            Preferences.Set("Name", "Ó Néill");
            Preferences.Save();
            Preferences.Delete("Volume"); // not saved

            Preferences.UseFile();
            Assert.Equal((7, "Ó Néill", 3), (Preferences.Int("Volume"), Preferences.Text("Name"), Preferences.Int("None", 3)));

            AppData.Write("preferences.json", "{\"Vol");
            Preferences.UseFile();
            Assert.False(Preferences.Has("Volume"));
            Assert.Equal("{\"Vol", AppData.ReadText("preferences.json.broken"));
        }
        finally
        {
            Preferences.KeepInMemory();
        }
    }

    [Theory]
    [InlineData("../stolen.bytes")]
    [InlineData("/etc/passwd")]
    public void Names_never_lead_out_of_the_data_folder(string name) =>
        Assert.Throws<ArgumentException>(() => AppData.Write(name, "x"));

    [Fact]
    public void Web_requests_tell_their_results_apart()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        // Port 0 lets the system choose a free port, so the real address can be read from Urls
        // only after StartAsync.
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        var server = builder.Build();
        byte[] png = new Texture(2, 1, [255, 0, 0, 255, 0, 0, 255, 128]).ToPng();
        server.MapGet("/text", () => "hello");
        server.MapGet("/picture", () => Results.Bytes(png));
        server.MapGet("/slow", async () => await Task.Delay(5000));
        server.MapPost("/file", async (HttpRequest request) =>
        {
            var file = (await request.ReadFormAsync()).Files[0];
            return $"{file.Name} {file.FileName} {file.Length}";
        });
        _scene.Await(server.StartAsync());
        string at = server.Urls.First();

        var hello = Done(Web.Get(at + "/text"));
        Assert.Equal((WebResult.Success, "hello", ""), (hello.Result, hello.Text, hello.Error));
        Assert.Equal("file match.bytes 3", Done(Web.PostFile(at + "/file", "file", "match.bytes", [1, 2, 3])).Text);
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 128], Done(Web.GetPicture(at + "/picture")).Picture!.Pixels!);

        Assert.Equal((WebResult.HttpError, 404), (Done(Web.Get(at + "/none")).Result, Done(Web.Get(at + "/none")).Status));
        Assert.Equal(WebResult.Unreadable, Done(Web.GetPicture(at + "/text")).Result);
        // The answer would take 5 s and the limit is 0.1 s. A timeout, a malformed address and a
        // malformed content type all come back as NoConnection in the result, not as an exception.
        Assert.Equal(WebResult.NoConnection, Done(Web.Get(at + "/slow", limit: 0.1f)).Result);
        Assert.Equal(WebResult.NoConnection, Done(Web.Get("no address")).Result);
        Assert.Equal(WebResult.NoConnection, Done(Web.Post(at + "/file", [], "no type")).Result);
        var cancelled = Web.Get(at + "/slow");
        cancelled.Cancel();
        Assert.Equal(WebResult.Cancelled, Done(cancelled).Result);

        _scene.Await(server.DisposeAsync().AsTask());

        WebRequest Done(WebRequest request) => _scene.Await(request.Task);
    }

    [Fact]
    public void A_ping_measures_the_way() =>
        Assert.InRange(_scene.Await(Web.PingAsync("127.0.0.1"))!.Value, 0, 1000);

    [Fact]
    public void A_program_gets_its_arguments_as_they_stand()
    {
        if (!File.Exists("/bin/sh")) return;
        string answer = Path.GetTempFileName();

        // With sh -c the argument after the script becomes $0, so the text with blank, semicolon
        // and $HOME is $1 and the answer path is $2. It must come back unsplit and unexpanded.
        using var program = Device.StartProgram("/bin/sh", ["-c", "printf '%s|%s' \"$1\" \"$SECRET\" > \"$2\"", "sh", "two words; $HOME", answer], new Dictionary<string, string> { ["SECRET"] = "s" });
        program.WaitForExit();

        Assert.Equal("two words; $HOME|s", File.ReadAllText(answer));
        File.Delete(answer);
    }
}
