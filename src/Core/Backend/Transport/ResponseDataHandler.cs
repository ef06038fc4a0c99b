namespace Hollowmere.Backend;

/// <summary>A handler in the chain through which every response goes. It either handles the response or passes it on.</summary>
public abstract class ResponseDataHandler
{
    protected ResponseDataHandler? Successor { get; private set; }

    public abstract void HandleResponseData(ResponseData response);

    public void SetSuccessor(ResponseDataHandler successor) => Successor = successor;
}
