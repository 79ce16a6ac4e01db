/*
 * Shows the attributes of one type as a collapsible list and passes the user's pick to the panel
 * that owns it. Setting the type or switching the user view applies the matching style and refills
 * the model, whose rows pair a display label with an internal name. A selected row sends the
 * internal name and the section's type to the panel, which can then insert. The panel answers
 * through the selection state, and a zero there clears this list's own selection.
 */
#include "ZolQelAnnLinkTemplateType.h"

#include "ZolAttributeInfos.h"
#include "ZolLinkTemplateMemory.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolVidCtlListView.h"
#include "ZolVrnServices.h"

typedef ZolQelTextTemplateToolbox Toolbox;

/** Publishes what a row shows. */
class ZolQelAnnLinkTemplateTypeItemNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolQelAnnLinkTemplateTypeItemNUVIntro);
};

ZOL_REGISTER(ZolQelAnnLinkTemplateTypeItem, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelAnnLinkTemplateTypeItemNUVIntro, DataExtension, ZolINUVIntrospectable,
             "ZolQelAnnLinkTemplateTypeItem");
ZOL_BOA(ZolINUVIntrospectable, ZolQelAnnLinkTemplateTypeItemNUVIntro);
ZOL_REGISTER(ZolQelAnnLinkTemplateType, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolQelAnnLinkTemplateType, SectionCollapsed, "SectionCollapsed", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelAnnLinkTemplateType, SectionExpanded, "SectionExpanded", FromPanel, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelAnnLinkTemplateTypeItem, "")
{
  typedef ZolQelAnnLinkTemplateTypeItem Item;
  ZOL_NUV_READ_ONLY(Item, LineColor, "ZolVidColor");
  ZOL_NUV_PROPERTY(Item, ItemName, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Item, InternalName, "ZolUnicodeString");
}

ZOL_NUV_BUILDER(ZolQelAnnLinkTemplateType, "ZolVidCtl")
{
  typedef ZolQelAnnLinkTemplateType Section;
  ZOL_NUV_PROPERTY(Section, Model, "ZolVidMdlStandardList");
  ZOL_NUV_PROPERTY(Section, Type, "ZolIType");
  ZOL_NUV_PROPERTY(Section, FatherModel, "ZolVidCtl");
  ZOL_NUV_PROPERTY(Section, ShowAllAttributes, "int");
  ZOL_NUV_PROPERTY(Section, SelectionState, "int");
  ZOL_NUV_READ_ONLY(Section, ExpandedFlag, "int");
  ZOL_NUV_PROPERTY(Section, FilterWithUserView, "int");
  ZOL_NUV_READ_ONLY(Section, TypeTitle, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Section, TypeIcon, "ZolUnicodeString");
  builder->AddEvent("SectionCollapsed", &Section::SectionCollapsed);
  builder->AddEvent("SectionExpanded", &Section::SectionExpanded);
  ZOL_NUV_HANDLER(Section, CollapsedHandler);
  ZOL_NUV_HANDLER(Section, ExpandedHandler);
  ZOL_NUV_HANDLER(Section, ItemDoubleClick);
}

// Rows alternate: odd ones pass 0.1 as the first value and even ones 0.0.
ZolVidColor ZolQelAnnLinkTemplateTypeItem::GetLineColor() const
{
  return ZolVidColor(_isOdd ? 0.1 : 0.0, 150, ZolVidPalette::First, ZolVidPalette::Second);
}

// ---- section

ZolQelAnnLinkTemplateType::ZolQelAnnLinkTemplateType() : _model(ZolTake(new ZolVidMdlStandardList)) {}
ZolQelAnnLinkTemplateType::~ZolQelAnnLinkTemplateType() = default;

// The style depends on the user view flag, so the flag must be set before this is called.
void ZolQelAnnLinkTemplateType::ApplyStyle()
{
  SetCustomStyle("ZolQelAnnLinkTemplateType.ZolNUVStyle",
                 _showsUserView ? "ZolQelAnnLinkTemplateTypeForUserView" : "Default", "");
}

void ZolQelAnnLinkTemplateType::TemplateDataUpdated()
{
  // Kept for SetSelectionState and ActivateSelectedItem, which do nothing useful until this lookup
  // has succeeded.
  _listView = ZolSysDynamicCast<ZolVidCtlListView>(RetrieveNuvNamedObject("ListOfItem"));
  ZOL_ENSURE_PTR(_listView);
  _listView->SetDataTemplate("ZolQelAnnLinkTemplateTypeItem.ZolNUVStyle", "Default");
  _listView->SetBackgroundColor(ZolVidColor(0.0, 0, ZolVidPalette::First, ZolVidPalette::Second));
  _listView->AddHandler(ZolVidCtlListView::SelectionChanged(),
                        ZolNUVMethodHandler(this, &ZolQelAnnLinkTemplateType::OnSelectionChanged));
}

ZolVidMdlStandardList* ZolQelAnnLinkTemplateType::GetModel() const { return _model; }

// A null type is ignored, so the section keeps its former type and rows.
void ZolQelAnnLinkTemplateType::SetType(const ZolIType_var& type)
{
  if (!type) return;
  _type = type;
  AnnounceChange("Type");
  ApplyStyle();
  FillAttributeList();
}

ZolVidCtl* ZolQelAnnLinkTemplateType::GetFatherModel() const { return _panel; }

// The panel must be set before a row is activated, since ActivateSelectedItem reports to it.
void ZolQelAnnLinkTemplateType::SetFatherModel(ZolQelAnnLinkTemplate* panel)
{
  _panel = panel;
  AnnounceChange("FatherModel");
}

// The flag is read when the list is filled; changing it does not refill the rows already shown.
void ZolQelAnnLinkTemplateType::SetShowAllAttributes(int showsAll)
{
  _showsAll = showsAll;
  AnnounceChange("ShowAllAttributes");
}

// When the pick moves to another section, the panel announces the states and this one receives 0.
// Clearing leaves no selected index, and ActivateSelectedItem answers that with S_FALSE, so the
// new pick is not overwritten.
void ZolQelAnnLinkTemplateType::SetSelectionState(int state)
{
  if (!_listView) return;
  _selectionState = state;
  if (!state) _listView->GetSelectionModel()->Clear();
  AnnounceChange("SelectionState");
}

// A section starts expanded, both before it has a type and for a type with nothing remembered. The
// key holds the type name, so the state follows the type and not the section's position.
int ZolQelAnnLinkTemplateType::GetExpandedFlag() const
{
  ZOL_CHECK_HANDLER(_type, return 1);
  return ZolRecall(ZolSessionChoices, ZolGetExpansionKey(_type), 1);
}

// Without a type there is nothing to list, and the request is dropped without storing the flag.
void ZolQelAnnLinkTemplateType::SetFilterWithUserView(int on)
{
  if (!_type) return;
  _showsUserView = on;
  ApplyStyle();
  FillAttributeList();
  AnnounceChange("FilterWithUserView");
}

ZolUnicodeString ZolQelAnnLinkTemplateType::GetTypeTitle() const
{
  return Toolbox::GetTypeNameToDisplay(_type);
}

ZolUnicodeString ZolQelAnnLinkTemplateType::GetTypeIcon() const
{
  return Toolbox::GetIconNameFromType(_type);
}

// ---- attributes

void ZolQelAnnLinkTemplateType::FillAttributeList()
{
  _model->Reset();
  ZolListValZolAttributeInfos attributes;
  // If the user view query fails, the section falls back to the full sorted list. A query that
  // succeeds with no attributes leaves the list empty.
  const bool isFiltered =
      _showsUserView && SUCCEEDED(ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndType(
                            _type, nullptr, ZolVrnPLMTypeAttrServices::Linkable, attributes));
  if (!isFiltered) attributes = Toolbox::ListSortedAttributes(_type, _showsAll != 0);
  // The label is for reading and the untranslated name for inserting. Counting from 1 makes rows
  // 1, 3 and 5 the odd ones.
  for (int i = 1; i <= attributes.Size(); ++i)
    _model->Append(ZolTake(new ZolQelAnnLinkTemplateTypeItem(
        Toolbox::GetAttrNameToDisplay(attributes[i], _type), attributes[i].Name(), i % 2 == 1)));
  AnnounceChange("Model");
}

// Both ways of using a row end here: selecting passes it on, and with inserts set the template
// goes into the text as well.
HRESULT ZolQelAnnLinkTemplateType::ActivateSelectedItem(bool inserts)
{
  ZOL_CHECK_PTR(_listView, return E_UNEXPECTED);
  const std::vector<ZolVidMdlIndex>& selected = _listView->GetSelectionModel()->GetSelectedIndexes();
  // No selection or several rows at once give the panel nothing definite, so its former choice
  // stays.
  if (selected.size() != 1) return S_FALSE;
  const auto* const item = ZolSysDynamicCast<ZolQelAnnLinkTemplateTypeItem>(_model->GetItem(selected[0]));
  ZOL_CHECK_PTR(item && _panel, return E_UNEXPECTED);
  // This must come before the insertion, as it supplies the attribute and raises the flag that
  // InsertLinkTemplate checks.
  _panel->SetSelectedAttribute(item->GetInternalName());
  _panel->SetSelectedSectionType(_type);
  // S_FALSE from the panel, for instance because the text already has links, does not count as a
  // failure.
  if (inserts) ZOL_CHECK_TRUE(SUCCEEDED(_panel->InsertLinkTemplate()), return E_UNEXPECTED);
  return S_OK;
}
