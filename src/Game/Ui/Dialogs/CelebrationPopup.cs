namespace Hollowmere.Ui;

/// <summary>Somebody congratulates the player.</summary>
public sealed class CelebrationPopup : MerrowPopup<CelebrationParameters>
{
    [Wire] ContractorSkeleton _skeleton = null!;
    [Wire] Image _iconImage = null!;
    [Wire] Text _titleText = null!, _ribbonText = null!, _descriptionText = null!, _okText = null!;
    [Wire] Button _okButton = null!;

    /// <summary>Where there is no picture but that of who congratulates.</summary>
    [Wire] Sprite _defaultIcon = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        (_titleText.Value, _ribbonText.Value) = (Parameters.TitleLocaKey.Translate(), Parameters.RibbonText);
        _descriptionText.Value = Parameters.Description ?? Parameters.DescriptionLocaKey.Translate();
        _skeleton.Init(Parameters.Contractor);
        if (Parameters.SpriteId is { } picture && picture != Parameters.Contractor?.PreviewSpriteId)
            Context.Assets.LoadSprite(_iconImage, picture);
        else _iconImage.Sprite = _defaultIcon;
        _okText.Value = (Parameters.OkLocaKey ?? "GUI784").Translate();
        _okButton.SetOnClickListener(OnOkClicked);
    }

    void OnOkClicked()
    {
        if (Parameters.CloseAllPopups) Context.Popups.CloseAll(instant: false);
        else CloseSelf();
        Parameters.OnOk?.Invoke();
    }
}
