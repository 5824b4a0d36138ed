using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Touchline;

/// <summary>A web server inside this process. It reads no settings and no signals of its own.</summary>
sealed class KestrelHost : IDisposable
{
    readonly WebApplication _app;

    KestrelHost(WebApplication app) => _app = app;

    /// <summary>Listens when it returns; a taken port throws an <see cref="IOException"/>.</summary>
    public static KestrelHost Start(Action<KestrelServerOptions> listen, RequestDelegate handle, bool webSockets = false)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().UseKestrelHttpsConfiguration().ConfigureKestrel(options =>
        {
            options.AddServerHeader = false;
            listen(options);
        });
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromSeconds(2));

        var app = builder.Build();
        if (webSockets) app.UseWebSockets(new() { KeepAliveInterval = TimeSpan.FromSeconds(20), KeepAliveTimeout = TimeSpan.FromSeconds(20) }); // finds out who has vanished
        app.Run(handle);
        Task.Run(() => app.StartAsync()).GetAwaiter().GetResult(); // once per server, and nobody can play before it is done
        return new(app);
    }

    public void Dispose() => Task.Run(async () =>
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
    }).GetAwaiter().GetResult();

    /// <summary>The loop ends the program, not the web server.</summary>
    sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
