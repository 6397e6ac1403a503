/*
 * Holds what a request brought back: the fields read from the JSON answer, and the status, headers
 * and error text that BaseRequest sets itself.
 */
using System.Net;
using System.Net.Http.Headers;

namespace Drelan.Kesh.Global.RequestManager;

public abstract class BaseResponse
{
    [NotSerialized] public HttpResponseHeaders? Headers;

    /// <summary>0 if there was no answer.</summary>
    [NotSerialized] public HttpStatusCode HttpCode;

    [NotSerialized] public string ErrorMessage = "";

    public virtual bool IsOk => HttpCode == HttpStatusCode.OK;

    public string GetErrorMessage() => $"HTTP code: {HttpCode}, {ErrorMessage}";
}

public sealed class GetTimeResponse : BaseResponse
{
    /// <summary>Milliseconds since the start of 1970 in UTC.</summary>
    public long message;

    /// <summary>
    /// An unreadable answer with status 200 leaves message at 0, so the status alone doesn't prove
    /// success.
    /// </summary>
    public override bool IsOk => base.IsOk && message > 0;

    public DateTime DateTimeUTC => DateTime.UnixEpoch.AddMilliseconds(message);
}
