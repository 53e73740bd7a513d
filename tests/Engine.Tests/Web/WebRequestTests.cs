/*
 * Sends web requests to a small HTTP server on this machine and checks what they report. A test
 * starts a request, Answer takes it on the server's side and replies, and WaitFor runs frames
 * until the request is done, since results arrive between frames. Later tests tell PrivateNetwork
 * which server the player named, then check that direct requests, proxies and redirects to nearer
 * addresses are refused. The guard and the default proxy are static, so Dispose resets both.
 */
using System.Net;
using System.Text;

namespace Engine.Tests;

public sealed class WebRequestTests : GameTest
{
    private readonly HttpListener server = new();
    private readonly IWebProxy systemProxy = HttpClient.DefaultProxy;
    private readonly string address;

    public WebRequestTests()
    {
        // Port 0 makes the system pick a free port. The server's prefix needs a definite number,
        // so this listener finds one and gives it up before the server starts.
        var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        free.Start();
        address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        free.Stop();
        server.Prefixes.Add(address);
        server.Start();
    }

    [Fact]
    public void AResponseArrivesBetweenTwoFramesAndStays()
    {
        WebRequest request = WebRequest.Get(address + "list");
        // The reply begins with a byte order mark, which must not appear in the request's text.
        Answer(200, "\uFEFFhéllo", out HttpListenerRequest asked);
        // Leaves time for the reply to arrive; the request still isn't done, because no frame has
        // run.
        Thread.Sleep(50);
        Assert.False(request.IsDone);

        WaitFor(request);
        // Disposing a finished request neither cancels it nor clears its results, as the
        // comparison below shows.
        request.Dispose();

        Assert.Equal(("GET", "/list"), (asked.HttpMethod, asked.RawUrl));
        Assert.Equal((null, "héllo", 1f, address + "list"), (request.Error, request.Text, request.Progress, request.Url));
    }

    [Fact]
    public void APostCarriesBodyAndHeaders()
    {
        // HttpClient keeps Content-Type with the body and X-Own with the request, yet both are
        // given in one dictionary here.
        WebRequest request = WebRequest.Post(address, "a=1"u8.ToArray(), new Dictionary<string, string> { ["Content-Type"] = "text/x", ["X-Own"] = "y" });
        Answer(200, "", out HttpListenerRequest asked, out string body);
        WaitFor(request);

        Assert.Equal(("POST", "text/x", "y", "a=1"), (asked.HttpMethod, asked.ContentType, asked.Headers["X-Own"], body));
    }

    [Fact]
    public void AScriptGivesTheHeadersAsATable()
    {
        using var scripts = new ScriptState(static _ => null);
        // The doubled braces stand for single ones in an interpolated string, so the script passes
        // a table. Its string 'a=1' becomes the body's bytes.
        var request = (WebRequest)scripts.Run($"return Engine.WebRequest.Post('{address}', 'a=1', {{['X-Own'] = 'y'}})")[0]!;
        Answer(200, "", out HttpListenerRequest asked, out string body);
        WaitFor(request);

        Assert.Equal(("y", "a=1"), (asked.Headers["X-Own"], body));
    }

    [Fact]
    public void AStatusFrom400OnIsAnError()
    {
        WebRequest request = WebRequest.Get(address);
        Answer(404, "nothing here", out _);
        WaitFor(request);

        Assert.Equal(("404 Not Found", "nothing here"), (request.Error, request.Text));
    }

    [Fact]
    public void AnUnreachableServerIsAnError()
    {
        // The port stays known but nobody listens on it. Answer must not be called here, as it
        // would wait forever for a request.
        server.Stop();
        WebRequest request = WebRequest.Get(address);
        WaitFor(request);

        Assert.NotNull(request.Error);
        Assert.Empty(request.Bytes);
    }

    [Theory]
    [InlineData("file:///etc/hostname")]
    [InlineData("ftp://127.0.0.1/x")]
    [InlineData("list.txt")]
    public void OnlyHttpUrlsAreRequested(string wrong)
    {
        WebRequest request = WebRequest.Get(wrong);

        // The refusal is there at once, without any frame.
        Assert.Equal((true, $"\"{wrong}\" is not an HTTP URL."), (request.IsDone, request.Error));
    }

    [Fact]
    public void ACancelledRequestEndsWithAnError()
    {
        WebRequest request = WebRequest.Get(address);
        request.Dispose();
        WaitFor(request);

        Assert.Equal("The request was cancelled.", request.Error);
    }

    /// <summary>What others send may name this machine, where any program may listen.</summary>
    [Theory]
    [InlineData("http://203.0.113.5/list.xml", "127.0.0.1", false)]
    [InlineData("http://203.0.113.5/list.xml", "localhost", false)]
    [InlineData("http://203.0.113.5/list.xml", "[::ffff:127.0.0.1]", false)]
    [InlineData("http://game.example/list.xml", "127.0.0.1", false)]
    [InlineData("http://192.168.0.5/list.xml", "127.0.0.1", false)]
    [InlineData("http://203.0.113.5/list.xml", "0.0.0.0", false)]
    [InlineData("http://127.0.0.1:1/list.xml", "127.0.0.1", true)]
    [InlineData("", "127.0.0.1", true)]
    public void NoRequestLeadsNearerThanTheServerThatThePlayerNamed(string named, string host, bool mayReach)
    {
        // Both public and local servers are farther away than this machine, so naming one bars the
        // loopback address in whichever spelling it comes. A named server on this machine opens
        // it, even with another port, and so does an empty name.
        PrivateNetwork.Guard(named);
        WebRequest request = WebRequest.Get(address.Replace("127.0.0.1", host));
        // Answer blocks until a request comes in, so it is called only where one is let through.
        if (mayReach)
            Answer(200, "here", out _);
        WaitFor(request);

        Assert.Equal(mayReach ? "here" : "", request.Text);
        Assert.Equal(!mayReach, request.Error?.Contains("on the player's own network") == true);
    }

    /// <summary>Some machines have a public address, which leads past their router all the same.</summary>
    [Fact]
    public void TheMachinesOwnAddressesAreNoWayAround()
    {
        PrivateNetwork.Guard("http://203.0.113.5/");
        // An empty name yields this machine's own addresses.
        foreach (IPAddress own in Dns.GetHostAddresses("").Where(static own => !own.IsIPv6LinkLocal))
        {
            // Writing the address as an end point puts an IPv6 address in the brackets that a URL
            // needs.
            WebRequest request = WebRequest.Get($"http://{new IPEndPoint(own, 9)}/");
            WaitFor(request);
            // Connecting may fail for other reasons too, so the wording has to be the guard's.
            Assert.Contains("on the player's own network", request.Error);
        }
    }

    [Theory]
    [InlineData("http://203.0.113.9/", true)]
    [InlineData("http://192.168.0.1/", false)]
    public void AProxyLeadsNoNearerEither(string url, bool isAsked)
    {
        using var proxy = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        // The proxy itself listens on this machine and may still be used; what counts is the
        // address that the request asks for.
        HttpClient.DefaultProxy = new WebProxy($"http://{proxy.LocalEndpoint}");
        PrivateNetwork.Guard("http://203.0.113.5/");
        WebRequest request = WebRequest.Get(url);
        if (isAsked)
        {
            using System.Net.Sockets.TcpClient client = proxy.AcceptTcpClient();
            client.GetStream().Write("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere"u8);
            // Waits inside the block, because leaving it closes the connection on which the reply
            // is read.
            WaitFor(request);
        }
        WaitFor(request);

        Assert.Equal((isAsked ? "here" : "", !isAsked), (request.Text, request.Error?.Contains("on the player's own network") == true));
        // For the barred address this shows that the proxy was not even contacted.
        Assert.False(proxy.Pending());
    }

    [Fact]
    public void ARedirectLeadsNoNearerEither()
    {
        using var other = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        other.Start();
        // Naming the server's own address as well lets the first request through. The redirect
        // goes to another port of the same machine, which stays barred.
        PrivateNetwork.Guard("http://203.0.113.5/", address);
        WebRequest request = WebRequest.Get(address);
        HttpListenerContext context = server.GetContext();
        context.Response.Redirect($"http://{other.LocalEndpoint}/");
        context.Response.Close();
        WaitFor(request);

        Assert.Contains("on the player's own network", request.Error);
        Assert.False(other.Pending());
    }

    public override void Dispose()
    {
        PrivateNetwork.Guard();
        HttpClient.DefaultProxy = systemProxy;
        server.Close();
        base.Dispose();
    }

    private static void WaitFor(WebRequest request)
    {
        // Gives up after 1000 rounds, at least 5 seconds; each needs its frame, since sleeping
        // alone never completes a request.
        for (int i = 0; i < 1000 && !request.IsDone; i++)
        {
            Thread.Sleep(5);
            Frames();
        }
        Assert.True(request.IsDone);
    }

    private void Answer(int status, string text, out HttpListenerRequest asked) => Answer(status, text, out asked, out _);

    private void Answer(int status, string text, out HttpListenerRequest asked, out string body)
    {
        HttpListenerContext context = server.GetContext();
        asked = context.Request;
        // The body is read to its end before the reply goes out, and closing the response below
        // sends the text before returning.
        using (var reader = new StreamReader(asked.InputStream))
            body = reader.ReadToEnd();
        context.Response.StatusCode = status;
        context.Response.Close(Encoding.UTF8.GetBytes(text), willBlock: true);
    }
}
