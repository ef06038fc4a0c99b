namespace Hollowmere.Backend;

/// <summary>One link of the chain through which every answer goes: it deals with the answer or hands it on.</summary>
public abstract class ResponseDataHandler
{
    protected ResponseDataHandler? Successor { get; private set; }

    public abstract void HandleResponseData(ResponseData response);

    public void SetSuccessor(ResponseDataHandler successor) => Successor = successor;
}
