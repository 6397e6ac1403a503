/*
 * Builds the time request anew for each attempt of BaseRequest, as an HttpRequestMessage can't be
 * sent twice.
 */
using System.Net.Http.Headers;

namespace Drelan.Kesh.Global.RequestManager;

internal sealed class GetTimeRequest(RequestBaseParams settings, Uri service, string accessToken) : BaseRequest<GetTimeResponse>(settings)
{
    private const string Function = "getTime_1_0";
    private const string AuthTokenName = "Auth-Token";

    protected override HttpRequestMessage CreateRequest()
    {
        // The empty body is there to carry the content type, which .NET accepts only on content
        // headers.
        var request = new HttpRequestMessage(HttpMethod.Get, new Uri(service, Function)) { Content = new ByteArrayContent([]) };
        request.Headers.Add(AuthTokenName, accessToken);
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        return request;
    }
}
