using System.Text;

namespace Engine;

/// <summary>Asks other computers, only at addresses that the player has chosen, and only for short answers.</summary>
public static class Web
{
    const int MostBytes = 1 << 20;

    static readonly Lazy<HttpClient> client = new(() => new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = MostBytes });

    /// <summary>Encrypted, or to this very computer.</summary>
    public static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    /// <summary>The answer as text, or null. It never throws; come back for it when the task has ended.</summary>
    public static async Task<string?> Get(string address)
    {
        if (!IsSafe(address))
            return null;
        try
        {
            return await client.Value.GetStringAsync(address).ConfigureAwait(false);
        }
        catch (Exception error)   // whatever others answer; a redirect to no place at all is no error of the network
        {
            Log.Info($"No answer from outside: {error.GetType().Name}");   // addresses may hold secrets
            return null;
        }
    }

    /// <summary>Leaves a message there. Whether it arrived, only the log will know.</summary>
    public static async Task Post(string address, string json)
    {
        if (!IsSafe(address))
            return;
        try
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            using var content = new StringContent(json, Encoding.UTF8, "application/json");
            using HttpResponseMessage answer = await client.Value.PostAsync(address, content, patience.Token).ConfigureAwait(false);
            Log.Info(answer.IsSuccessStatusCode ? "The message was sent." : $"The message wasn't taken: {(int)answer.StatusCode}");
        }
        catch (Exception error)
        {
            Log.Info($"The message didn't arrive: {error.GetType().Name}");
        }
    }
}
