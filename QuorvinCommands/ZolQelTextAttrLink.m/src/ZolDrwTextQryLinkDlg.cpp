#include "ZolDrwTextQryLinkDlg.h"

#include "ZolDlgCheckButton.h"
#include "ZolDlgFrame.h"
#include "ZolDlgMultiList.h"
#include "ZolIDftWelding.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwParmLink.h"
#include "ZolIDrwTable.h"
#include "ZolIPLMComponent.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISpecObject.h"
#include "ZolIVrnParm.h"
#include "ZolMsgCatalog.h"
#include "ZolParmServices.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelTextAttrLinkToolbox.h"

static constexpr char DialogName[] = "ZolDrwTextQryLinkDlg";

static ZolUnicodeString GetMessage(const char* key) { return ZolMsgCatalog::BuildMessage(DialogName, key); }

// ---- the dialog

ZolDrwTextQryLinkDlg::ZolDrwTextQryLinkDlg(ZolDialog* parent) : ZolFrmDialog(parent, DialogName, 0x800) {}

void ZolDrwTextQryLinkDlg::Build()
{
  SetDefaultOrientation(0);
  auto* const attributes = new ZolDlgFrame(this, "AttributeFrame");
  _list = new ZolDlgMultiList(attributes, "AttributeList");
  attributes->AttachToSides(_list);
  AddAnalyseNotificationCB(_list, _list->GetListSelectNotification(), &ZolDrwTextQryLinkDlg::SelectLink);

  auto* const options = new ZolDlgFrame(this, "OptionsFrame", 0x80000);
  _reframeButton = new ZolDlgCheckButton(options, "CheckButtonReframeOn");
  options->AttachToSides(_reframeButton);

  AttachHorizontal(2, 1, {options});
  AttachHorizontal(3, 4, {options});
  AttachVertical(0, 1, {attributes, options});
  AttachVertical(1, 4, {attributes, options});
  AttachHorizontal(0, 1, {attributes});
  AttachHorizontal(1, 4, {attributes});
}

HRESULT ZolDrwTextQryLinkDlg::Init(const ZolListValZolBaseUnknown_var& annotations)
{
  ZOL_CHECK_PTR(_list, return E_UNEXPECTED);
  _list->ClearLines();
  _records.clear();
  for (const ZolBaseUnknown_var& annotation : annotations) {
    auto* const path = ZolSysDynamicCast<ZolPathElement>(annotation);
    Records records;
    if (FAILED(AppendAnnotationLinks(path, records)) || records.empty()) continue;

    ShowColumns();
    const ZolUnicodeString objectPath = GetPathOfObjectInView(path);
    const bool isTable = ZolIDrwTable_var(path->FindElement(ZolIDrwAnnotation::ClassId())) != nullptr;
    for (const ZolVar<ZolQelQOLParm>& record : records) {
      ShowLine(Describe(*record, objectPath, isTable), static_cast<int>(_records.size()));
      _records.push_back(record);
    }
  }
  return S_OK;
}

void ZolDrwTextQryLinkDlg::ShowColumns()
{
  constexpr struct {
    const char* titleKey;
    int width;
  } Columns[] = {{"AttributeListTypeColumnTitle", 8},
                 {"AttributeListValueColumnTitle", 1},
                 {"AttributeListfromColumnTitle", 10},
                 {"AttributeListToColumnTitle", 17},
                 {"AttributeListInColumnTitle", 15}};
  ZolListValZolUnicodeString titles;
  for (const auto& column : Columns) {
    _list->SetColumnTextWidth(titles.Size(), column.width);
    titles.Append(GetMessage(column.titleKey));
  }
  _list->SetColumnTitles(titles);
  _list->SetVisibleColumnCount(titles.Size());
  _list->SetVisibleLineCount(7);
}

void ZolDrwTextQryLinkDlg::ShowLine(const Line& line, int number)
{
  int column = 0;
  for (const ZolUnicodeString& text : {line.type, line.value, line.from, line.to, line.in})
    _list->SetColumnItem(column++, text, number);
}

// ---- the texts of a line

ZolDrwTextQryLinkDlg::Line ZolDrwTextQryLinkDlg::Describe(const ZolQelQOLParm& record,
                                                          const ZolUnicodeString& objectPath, bool isInTable)
{
  Line line;
  line.from = objectPath;
  const ZolBaseUnknown_var& link = record.GetLink();
  if (const ZolIDrwParmLink_var parameterLink = link) {
    line.type = GetMessage(record.GetFlag() ? "InstantiatedLinkTemplateMessage" : "ParmLinkMessage");
    if (isInTable) {
      const ZolBaseUnknown_var cell = ZolVrn::GetFather(link);
      ZOL_CHECK_HANDLER(cell, line.from = ""; return line);
      line.from += "\\" + ZolQelTextAttrLinkToolbox::GetAlias(cell);
    }
    DescribeParameterLink(parameterLink, line);
  } else if (const ZolIDrwAssociativePosition_var position = link) {
    DescribeAssociativeLink(link, position->GetProjectingMode(), "PositionalLinkMessage",
                            "LeaderPositionalLinkMessage", line);
  } else if (const ZolIDrwAssociativeOrientation_var orientation = link) {
    DescribeAssociativeLink(link, orientation->GetProjectingMode(), "OrientationlLinkMessage",
                            "LeaderOrientationlLinkMessage", line);
  } else if (const ZolIDftWelding_var welding = link) {
    DescribeWelding(welding, line);
  } else {
    ZolCheckFailed("", "Found links other than VrnParam, Associative Position and Associative Orientation");
  }
  return line;
}

/** Why the target of a link cannot be reached; null for a status that says nothing about it. */
static const char* GetStatusKey(int status)
{
  switch (status) {
    case 1: return "IsolatedLinkMessage";
    case 2:
    case 5: return "NotLoadedLinkMessage";
    case 3:
    case 4: return "LinkBrokenMessage";
    default: return nullptr;
  }
}

static ZolUnicodeString GetRepresentationName(const ZolBaseUnknown_var& object)
{
  ZolIPLMComponent_var representation;
  ZolQeiPLMComponentsToolbox::GetPLMRepresentation(object, representation);
  return ZolQelTextAttrLinkToolbox::GetAlias(representation);
}

/** The path without the representation at its beginning. */
static ZolUnicodeString GetPathInRepresentation(const ZolUnicodeString& path,
                                                const ZolUnicodeString& representation)
{
  const ZolUnicodeString prefix = representation + "\\";
  const int length = prefix.GetLengthInChar();
  if (representation.IsEmpty() || path.Part(0, length) != prefix) return path;
  return path.Part(length, path.GetLengthInChar() - length);
}

void ZolDrwTextQryLinkDlg::DescribeParameterLink(const ZolIDrwParmLink_var& link, Line& line)
{
  link->GetText(line.value);
  ZolBaseUnknown_var target;
  int status = 6;
  if (FAILED(link->Resolve(target, status, 0, 0))) {
    unsigned char isPresent = 1;
    link->IsPresent(isPresent);
    if (!isPresent) line.to = GetMessage("NoLinkMessage");
    return;
  }
  if (const char* const key = GetStatusKey(status)) line.to = GetMessage(key);
  const ZolIVrnParm_var parameter = target;
  if (status || !parameter) return;

  if (link->IsAKindOf("DrwParmSelfLink")) line.value = parameter->GetText();
  const ZolBaseUnknown_var owner = ZolVrn::GetFather(parameter);
  if (!owner) return;
  const ZolUnicodeString representation = GetRepresentationName(owner);
  line.to = GetPathInRepresentation(parameter->GetName(), representation);
  unsigned char isExternal = 0;
  link->IsExternal(isExternal);
  if (isExternal) line.in = representation;
}

void ZolDrwTextQryLinkDlg::DescribeAssociativeLink(const ZolBaseUnknown_var& link, int positionType,
                                                   const char* typeKey, const char* typeKeyOfLeader,
                                                   Line& line)
{
  if (const ZolBaseUnknown_var follower = ZolVrn::GetFather(link))
    line.type = GetMessage(ZolIDrwLeader_var(follower) ? typeKeyOfLeader : typeKey);
  const ZolISpecObject_var reference = GetReference(link);
  line.to = ZolIDrwDimDimension_var(reference) ? GetPositionTypeText(positionType)
                                               : ZolQelTextAttrLinkToolbox::GetAlias(reference);
}

void ZolDrwTextQryLinkDlg::DescribeWelding(const ZolIDftWelding_var& welding, Line& line)
{
  unsigned char isAssociated = 0;
  const HRESULT result = welding->IsAssociated(isAssociated);
  ZOL_ENSURE_TRUE(SUCCEEDED(result) && isAssociated);
  line.type = GetMessage("WeldAssocLinkMessage");

  constexpr int NotResolved = 6;
  ZolBaseUnknown_var weld;
  int status = NotResolved;
  ZOL_CHECK_TRUE(SUCCEEDED(welding->GetTarget(weld, status, 0, 0)));
  if (const char* const key = status == NotResolved ? "LinkBrokenMessage" : GetStatusKey(status)) {
    line.to = GetMessage(key);
  } else if (status) {
    ZolCheckFailed("", "Worng Link resolution status");
  } else if (weld) {
    line.in = GetRepresentationName(weld);
    line.to = GetPathInRepresentation(GetPathOfWeldInRepresentation(weld), line.in);
  }
}

ZolUnicodeString ZolDrwTextQryLinkDlg::GetPathOfObjectInView(const ZolPathElement* path)
{
  ZolUnicodeString text;
  ZOL_CHECK_PTR(path, return text);
  path->InitToLeafElement();
  while (ZolBaseUnknown* const element = path->NextFatherElement()) {
    const ZolUnicodeString alias = ZolQelTextAttrLinkToolbox::GetAlias(element);
    if (!alias.IsEmpty()) text = text.IsEmpty() ? alias : alias + "\\" + text;
    if (ZolIQesViewsOfComponent_var(element)) break;
  }
  return text;
}

ZolUnicodeString ZolDrwTextQryLinkDlg::GetPathOfWeldInRepresentation(const ZolBaseUnknown_var& object)
{
  const ZolUnicodeString alias = ZolQelTextAttrLinkToolbox::GetAlias(object);
  ZOL_CHECK_TRUE(!alias.IsEmpty(), return alias);
  const ZolISpecObject_var feature = object;
  ZOL_CHECK_HANDLER(feature, return alias);
  const ZolISpecObject_var father = ZolTake(feature->GetFather());
  return father ? GetPathOfWeldInRepresentation(father) + "\\" + alias : alias;
}

ZolUnicodeString ZolDrwTextQryLinkDlg::GetPositionTypeText(int type)
{
  switch (type) {
    case ZolAssOnElement:
    case 1:
    case ZolAssOnExtensionLine: return GetMessage("ExtensionLine");
    case ZolAssOnDimensionPart: return GetMessage("DimensionLine");
    case ZolAssOnDimensionValue: return GetMessage("DimensionValue");
    case ZolAssOnDimensionLine: return GetMessage("OnDimensionLine");
    case ZolAssOnDimensionLineTwoParts: return GetMessage("OnDimensionLineTwoPart");
    case ZolAssAlignedOnDimensionLine: return GetMessage("AlignedOnDimensionLine");
    default: ZolCheckFailed("", "Not yet supported"); return {};
  }
}
