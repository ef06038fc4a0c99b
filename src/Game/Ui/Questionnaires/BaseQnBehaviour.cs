namespace Hollowmere.Ui;

/// <summary>Questions on several pages, one of which is seen. All pages share one record, which also takes the answers.</summary>
public abstract class BaseQnBehaviour<T> : Behaviour where T : class
{
    readonly List<BaseQnPartBehaviour<T>> _questionnaireParts = [];

    public T Parameters { get; private set; } = null!;

    public virtual void Init(T parameters)
    {
        Parameters = parameters;
        _questionnaireParts.Clear();
        GetAllInChildren(_questionnaireParts, inactive: true);
        foreach (var part in _questionnaireParts)
        {
            part.Init(this);
            part.DeactivateObject();
            part.SetDefaultState();
        }
        InitCommonQnComponents();
        ActivateInitialQnPart();
    }

    /// <summary>Shows the page with this id. If several pages have it, they are shown together.</summary>
    public void ChangeState(string? id, bool deactivateCurrentState = true)
    {
        if (string.IsNullOrEmpty(id)) return;
        foreach (var part in _questionnaireParts)
        {
            if (part.Id == id) part.ActivateObject();
            else if (deactivateCurrentState) part.DeactivateObject();
        }
    }

    /// <summary>Sets up what does not belong to a single page.</summary>
    protected virtual void InitCommonQnComponents() { }

    protected virtual void ActivateInitialQnPart() => _questionnaireParts.Find(static part => part.IsInitial)?.ActivateObject();
}

/// <summary>One page. It is the object that is shown and hidden.</summary>
public abstract class BaseQnPartBehaviour<T> : OrvelKestraBehavior<PresentationContext> where T : class
{
    BaseQnBehaviour<T> _parent = null!;

    [Wire]
    public bool IsInitial { get; private set; }

    public abstract string Id { get; }
    protected T Parameters => _parent.Parameters;

    public void Init(BaseQnBehaviour<T> parent)
    {
        _parent = parent;
        Init();
    }

    public virtual void ActivateObject() => Object.Active = true;
    public virtual void DeactivateObject() => Object.Active = false;

    /// <summary>Forgets what the player has answered on this page.</summary>
    public virtual void SetDefaultState() { }

    /// <summary>Sets up the buttons of the page.</summary>
    protected abstract void Init();

    protected void ChangeState(string id) => _parent.ChangeState(id);
}
