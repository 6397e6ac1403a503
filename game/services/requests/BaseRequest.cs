using Drelan.Kesh.Common.Logger;
using Drelan.Kesh.Global.JSON;

namespace Drelan.Kesh.Global.RequestManager;

/// <summary>What all requests have in common.</summary>
/// <param name="RetryTimeouts">One try for each, in milliseconds.</param>
internal sealed record RequestBaseParams(
    HttpClient Client, IReadOnlyList<int> RetryTimeouts, IJSONSerializer JsonSerializer, RequestSpamChecker SpamChecker, ILogger Logger);

/// <summary>A request that blocks its thread until it is answered or has failed for good.</summary>
internal abstract class BaseRequest<TResponse>(RequestBaseParams settings) where TResponse : BaseResponse, new()
{
    /// <summary>Tries until an answer is good. The outcome may be a failed one, but there is always one.</summary>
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
