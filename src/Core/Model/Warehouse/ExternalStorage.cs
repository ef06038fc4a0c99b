namespace Hollowmere.Models.Warehouse;

/// <summary>Changes the amount of an article that another model keeps; negative amounts remove.</summary>
public delegate void ChangeExternalAmount(Article article, DateTime time);

/// <summary>Tells the amount of an article that another model keeps.</summary>
public delegate int GetExternalAmount(int articleId, DateTime time);
