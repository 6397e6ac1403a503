using Drelan.Kesh.Common.Logger;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Global.RequestManager;

/// <summary>The settings that all requests share.</summary>
/// <param name="RetryTimeouts">The timeout of each attempt, in milliseconds. Their number is the number of attempts.</param>
internal sealed record RequestBaseParams(
    HttpClient Client, IReadOnlyList<int> RetryTimeouts, IJSONSerializer JsonSerializer, RequestSpamChecker SpamChecker, ILogger Logger);

/// <summary>A request that blocks its thread until an answer has arrived or all attempts have failed.</summary>
internal abstract class BaseRequest<TResponse>(RequestBaseParams settings) where TResponse : BaseResponse, new()
{
    /// <summary>Sends the request until an attempt succeeds. Always returns a response, which may be a failed one.</summary>
    public TResponse PerformReliableRequest()
    {
        var response = new TResponse();
        foreach (var timeout in settings.RetryTimeouts)
        {
            if (!settings.SpamChecker.TrySend())
            {
                response = new() { ErrorMessage = $"Too many requests. Ignoring {typeof(TResponse).Name}" };
                break;
            }
            response = PerformRequest(timeout);
            if (response.HttpCode == System.Net.HttpStatusCode.OK)
                break;
        }
        if (!response.IsOk)
            settings.Logger.LogWarning($"{GetType().Name} error. {response.GetErrorMessage()}");
        return response;
    }

    protected abstract HttpRequestMessage CreateRequest();

    private TResponse PerformRequest(int timeout)
    {
        try
        {
            using var patience = new CancellationTokenSource(timeout);
            using var request = CreateRequest();
            using var answer = settings.Client.Send(request, patience.Token);
            if (!answer.IsSuccessStatusCode)
                return new() { ErrorMessage = $"The service answers {answer.StatusCode}." };
            using var reader = new StreamReader(answer.Content.ReadAsStream(patience.Token));
            var response = Read(reader.ReadToEnd());
            (response.HttpCode, response.Headers) = (answer.StatusCode, answer.Headers);
            return response;
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or IOException)
        {
            return new() { ErrorMessage = exception.Message };
        }
    }

    private TResponse Read(string json)
    {
        try
        {
            return settings.JsonSerializer.Deserialize<TResponse>(json) ?? new();
        }
        catch (FormatException)
        {
            return new();
        }
    }
}
