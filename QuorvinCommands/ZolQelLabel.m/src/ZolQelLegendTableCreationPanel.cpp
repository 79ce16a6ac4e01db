#include "ZolQelLegendTableCreationPanel.h"

#include "ZolFrmEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelSplitTableVID.h"
#include "ZolSettingRepository.h"
#include "ZolSplitOptionsWindow.h"
#include "ZolTableStyles.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlLineEditor.h"

typedef ZolQelLegendTableCreationPanel Panel;

ZOL_REGISTER(ZolQelLegendTableCreationPanel, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelLegendTableCreationPanel, "ZolVidCtl")
{
  ZOL_NUV_PROPERTY(Panel, TableTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, ImageColTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, LegendColTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, CountColTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, ScopeMessage, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, TotalCountCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, CountPerViewCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, ReverseCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, SplitCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, SplitOptionsSensitivity, "bool");
  ZOL_NUV_PROPERTY(Panel, TitleExpandedFlag, "bool");
  ZOL_NUV_PROPERTY(Panel, FormatExpandedFlag, "bool");
  ZOL_NUV_PROPERTY(Panel, CountExpandedFlag, "bool");
  ZOL_NUV_PROPERTY(Panel, SelectedStyleIndex, "int");
  ZOL_NUV_PROPERTY(Panel, Styles, "ZolINUVCollection");
  ZOL_NUV_HANDLER(Panel, TableTitleEdition);
  ZOL_NUV_HANDLER(Panel, ImageColTitleEdition);
  ZOL_NUV_HANDLER(Panel, LegendColTitleEdition);
  ZOL_NUV_HANDLER(Panel, CountColTitleEdition);
  ZOL_NUV_HANDLER(Panel, TotalCountCheckBoxClick);
  ZOL_NUV_HANDLER(Panel, CountPerViewCheckBoxClick);
  ZOL_NUV_HANDLER(Panel, ReverseCheckBoxClick);
  ZOL_NUV_HANDLER(Panel, SplitCheckBoxClick);
  ZOL_NUV_HANDLER(Panel, SplitOptionsClick);
  ZOL_NUV_HANDLER(Panel, TitleCollapsedHandler);
  ZOL_NUV_HANDLER(Panel, TitleExpandedHandler);
  ZOL_NUV_HANDLER(Panel, FormatCollapsedHandler);
  ZOL_NUV_HANDLER(Panel, FormatExpandedHandler);
  ZOL_NUV_HANDLER(Panel, CountCollapsedHandler);
  ZOL_NUV_HANDLER(Panel, CountExpandedHandler);
}

// ---- life

ZolQelLegendTableCreationPanel::ZolQelLegendTableCreationPanel()
    : ZolVidCtl(nullptr, ClassName()),
      _imageColTitle(ZolMsgCatalog::BuildMessage(ClassName(), "ImageColTitle")),
      _legendColTitle(ZolMsgCatalog::BuildMessage(ClassName(), "LegendColTitle")),
      _countColTitle(ZolMsgCatalog::BuildMessage(ClassName(), "CountColTitle")),
      _styleNames(ZolTableStyles().GetNames())
{}

ZolQelLegendTableCreationPanel::~ZolQelLegendTableCreationPanel() { WritePreferences(); }

void ZolQelLegendTableCreationPanel::SetRepositoryName(const ZolString& name)
{
  ZOL_ENSURE_TRUE(!name.IsEmpty());
  _repositoryName = name;
}

void ZolQelLegendTableCreationPanel::Build()
{
  SetCustomStyle("ZolQelLegendTableCreationPanel.nuvstyle", "Default", "");
  _splitWindow = new ZolSplitOptionsWindow(this, "ZolQelTableSplitForLegendTable",
                                           ZolTableSplitChoice::TitleOnly, _repositoryName);
  ReadPreferences();
  UpdateHeaderRows();
}

// ---- how the table is split

ZolQelSplitTableVID* ZolQelLegendTableCreationPanel::GetSplitPanel() const
{
  return _splitWindow ? _splitWindow->GetPanel() : nullptr;
}

void ZolQelLegendTableCreationPanel::UpdateHeaderRows()
{
  ZOL_ENSURE_PTR(GetSplitPanel());
  const bool hasHeader = !_imageColTitle.IsEmpty() || !_legendColTitle.IsEmpty();
  GetSplitPanel()->SetNbOfDuplicateHeaderRows(!_tableTitle.IsEmpty() + hasHeader);
}

ZolAnnSplitOptions ZolQelLegendTableCreationPanel::GetSplitOption() const
{
  ZOL_CHECK_PTR(GetSplitPanel(), return {});
  return GetSplitPanel()->GetSplitOption();
}

HRESULT ZolQelLegendTableCreationPanel::GetSplitDistribution(int& mode, double& distance) const
{
  ZOL_CHECK_PTR(GetSplitPanel(), return E_UNEXPECTED);
  mode = GetSplitPanel()->GetDistributionMode();
  distance = GetSplitPanel()->GetDistributionDistance();
  return S_OK;
}

// ---- style

int ZolQelLegendTableCreationPanel::GetSelectedStyleIndex() const
{
  const int chosen = _styleNames.Locate(_styleName);
  return (chosen ? chosen : _styleNames.Locate(ZolTableStyles().GetCurrent())) - 1;
}

void ZolQelLegendTableCreationPanel::SetSelectedStyleIndex(int index)
{
  ZOL_ENSURE_TRUE(index >= 0 && index < _styleNames.Size());
  _styleName = _styleNames[index + 1];
  if (!ZolTableStyles().SetCurrent(_styleName)) return;
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_ENSURE_HANDLER(toolbar);
  toolbar->SetStyleType("", "", 1);
  toolbar->SetStyleType("Table", "", 1);
  ZolNUVAnnounce(this, "SelectedStyleIndex");
}

void ZolQelLegendTableCreationPanel::SetStyles(ZolINUVCollection* styles)
{
  _styles = styles;
  ZOL_ENSURE_HANDLER(_styles);
  _styles->RemoveAll();
  for (const ZolUnicodeString& name : _styleNames) {
    const ZolString key = "Styles.Table." + name.ToString8() + ".Title";
    const ZolUnicodeString label = ZolMsgCatalog::BuildMessage("ZolStd_drafting", key, nullptr, 0, name);
    _styles->Append(ZolTake(new ZolVidImageAndLabelData(label)));
  }
}

// ---- the other options

template <class T>
void ZolQelLegendTableCreationPanel::Set(T& field, const T& value, const char* property)
{
  field = value;
  ZolNUVAnnounce(this, property);
}

void ZolQelLegendTableCreationPanel::SetReverseCheckState(bool on)
{
  Set(_isReversed, on, "ReverseCheckState");
  ZOL_ENSURE_PTR(GetSplitPanel());
  GetSplitPanel()->ForceInverted(on);
}

void ZolQelLegendTableCreationPanel::SetSplitCheckState(bool on)
{
  Set(_isSplit, on, "SplitCheckState");
  SetSplitOptionsSensitivity(on);
}

// ---- the user

static void TakeText(ZolUnicodeString& text, ZolNUVEventArgs* args)
{
  ZOL_ENSURE_PTR(args);
  const auto* const editor = dynamic_cast<ZolVidCtlLineEditor*>(args->GetOrigin());
  ZOL_ENSURE_PTR(editor);
  text = editor->GetText();
}

void ZolQelLegendTableCreationPanel::TableTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeText(_tableTitle, args);
  UpdateHeaderRows();
}

void ZolQelLegendTableCreationPanel::ImageColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeText(_imageColTitle, args);
  UpdateHeaderRows();
}

void ZolQelLegendTableCreationPanel::LegendColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeText(_legendColTitle, args);
  UpdateHeaderRows();
}

void ZolQelLegendTableCreationPanel::CountColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeText(_countColTitle, args);
}

void ZolQelLegendTableCreationPanel::TakeCheck(void (Panel::*set)(bool), ZolNUVEventArgs* args)
{
  ZOL_ENSURE_PTR(args);
  const auto* const box = dynamic_cast<ZolVidCtlCheckBox*>(args->GetOrigin());
  ZOL_ENSURE_PTR(box);
  (this->*set)(box->GetCheckState() != 0);
}

void ZolQelLegendTableCreationPanel::TotalCountCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetTotalCountCheckState, args);
}

void ZolQelLegendTableCreationPanel::CountPerViewCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetCountPerViewCheckState, args);
}

void ZolQelLegendTableCreationPanel::ReverseCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetReverseCheckState, args);
}

void ZolQelLegendTableCreationPanel::SplitCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetSplitCheckState, args);
}

void ZolQelLegendTableCreationPanel::SplitOptionsClick(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (GetSplitPanel()) _splitWindow->SetVisibleFlag(1);
}

// ---- what is remembered

static ZolSysPreferenceRepository* GetRepository(const ZolString& name)
{
  ZOL_CHECK_TRUE(!name.IsEmpty(), return nullptr);
  auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository(name);
  ZOL_CHECK_PTR(repository);
  return repository;
}

static ZolString GetKey(const char* name) { return ZolString(Panel::ClassName()) + "." + name; }

void ZolQelLegendTableCreationPanel::ReadPreferences()
{
  const ZolSysPreferenceRepository* const repository = GetRepository(_repositoryName);
  if (!repository) return;
  const auto read = [repository](const char* name, auto value) {
    repository->ReadPreference(GetKey(name), &value);
    return value;
  };
  SetTableTitle(read("TableTitle", ZolUnicodeString()));
  SetImageColTitle(read("ImageColTitle", _imageColTitle));
  SetLegendColTitle(read("LegendColTitle", _legendColTitle));
  SetCountColTitle(read("CountColTitle", _countColTitle));
  SetSplitCheckState(read("SplitTable", 0));
  SetTotalCountCheckState(read("TotalCount", 0));
  SetCountPerViewCheckState(read("CountPerView", 0));
  SetReverseCheckState(read("ReverseTable", 0));
  SetTitleExpandedFlag(read("TitleExpanderState", 1));
  SetFormatExpandedFlag(read("FormatExpanderState", 1));
  SetCountExpandedFlag(read("CountExpanderState", 1));
  const int style = _styleNames.Locate(read("TableStyle", ZolUnicodeString()));
  if (style) SetSelectedStyleIndex(style - 1);
}

void ZolQelLegendTableCreationPanel::WritePreferences() const
{
  ZolSysPreferenceRepository* const repository = GetRepository(_repositoryName);
  if (!repository) return;
  const auto write = [repository](const char* name, auto value) {
    repository->WritePreference(GetKey(name), &value);
  };
  write("TableTitle", _tableTitle);
  write("ImageColTitle", _imageColTitle);
  write("LegendColTitle", _legendColTitle);
  write("CountColTitle", _countColTitle);
  write("TotalCount", int{_hasTotalCount});
  write("CountPerView", int{_hasCountPerView});
  write("SplitTable", int{_isSplit});
  write("ReverseTable", int{_isReversed});
  write("TitleExpanderState", int{_isTitleExpanded});
  write("FormatExpanderState", int{_isFormatExpanded});
  write("CountExpanderState", int{_isCountExpanded});
  write("TableStyle", _styleName);
  repository->SaveRepository();
}
