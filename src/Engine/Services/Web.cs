using System.Text;

namespace Engine;

/// <summary>HTTP requests, only to addresses that the player has chosen, and only for short answers.</summary>
public static class Web
{
    const int MaxBytes = 1 << 20;

    static readonly Lazy<HttpClient> client = new(() => new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = MaxBytes });

    /// <summary>True for HTTPS, and for HTTP on this computer.</summary>
    public static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri)
            && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    /// <summary>Returns the answer as text, or null after an error. Never throws.</summary>
    public static async Task<string?> Get(string address)
    {
        if (!IsSafe(address))
            return null;
        try
        {
            return await client.Value.GetStringAsync(address).ConfigureAwait(false);
        }
        catch (Exception error)   // any kind: a redirect to an invalid address, for example, is no network error
        {
            Log.Info($"The web request failed: {error.GetType().Name}");   // without the address, which may contain secrets
            return null;
        }
    }

    /// <summary>Sends JSON. Success and errors are only logged.</summary>
    public static async Task Post(string address, string json)
    {
        if (!IsSafe(address))
            return;
        try
        {
            using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            using var content = new StringContent(json, Encoding.UTF8, "application/json");
            using HttpResponseMessage response = await client.Value.PostAsync(address, content, timeout.Token).ConfigureAwait(false);
            Log.Info(response.IsSuccessStatusCode ? "The message was sent." : $"The server refused the message: HTTP {(int)response.StatusCode}");
        }
        catch (Exception error)
        {
            Log.Info($"The message couldn't be sent: {error.GetType().Name}");
        }
    }
}
