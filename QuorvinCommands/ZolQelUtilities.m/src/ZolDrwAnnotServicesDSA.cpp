#include "ZolDrwAnnotServicesDSA.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolILinkableObject.h"
#include "ZolIParmPublisher.h"
#include "ZolIParmSelector.h"
#include "ZolIPrtPart.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolIVrnParm.h"
#include "ZolParmServices.h"
#include "ZolPathElement.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelTableEditionService.h"
#include "ZolQozCoordConverter.h"
#include "ZolTableCells.h"
#include "ZolToken.h"

HRESULT ZolDrwAnnotServicesDSA::AnnotationModifyEvent(ZolBaseUnknown* annotation)
{
  if (!annotation) return E_FAIL;
  if (ZolIDrwText_var(annotation) || ZolIDrwTable_var(annotation)) {
    ZolDfsVisuEventsToolbox::DispatchModify(annotation, ZolBaseUnknown::ClassId());
    return S_OK;
  }
  const ZolISpecObject_var feature = annotation;
  if (!feature) return E_FAIL;
  feature->UpdateState();
  return S_OK;
}

// ---- typed texts

unsigned char ZolDrwAnnotServicesDSA::CleanTextString(const ZolUnicodeString& in, ZolUnicodeString& out)
{
  if (in.GetLengthInChar() < 2) return false;
  ZolUnicodeString cleaned = in;
  cleaned.ReplaceAll("\t", " ");
  out = cleaned;
  return true;
}

unsigned char ZolDrwAnnotServicesDSA::ValidTextString(const ZolUnicodeString& text)
{
  return text.SearchSubString("\t") < 0;
}

unsigned char ZolDrwAnnotServicesDSA::StringEmpty(const ZolUnicodeString& text)
{
  return ZolToken(text).GetNextToken().IsEmpty();
}

// ---- the text of a path

HRESULT ZolDrwAnnotServicesDSA::GetTextFromPath(ZolBaseUnknown* object, ZolIDrwText** text)
{
  if (!object || !text) return E_FAIL;
  *text = nullptr;
  const auto* const path = ZolSysDynamicCast<ZolPathElement>(object);
  if (!path) return E_FAIL;
  *text = ZolIDrwText_var::__CastTo(path->FindElement(ZolIDrwText::ClassId()));
  return *text ? S_OK : E_FAIL;
}

ZolIDrwText* ZolDrwAnnotServicesDSA::IsAText(ZolPathElement* path)
{
  if (!path) return nullptr;
  path->InitToTopElement();
  while (const ZolBaseUnknown* const element = path->NextChildElement())
    if (ZolIDrwText* const text = ZolIDrwText_var::__CastTo(element)) return text;
  return nullptr;
}

// ---- links to parameters

namespace {

bool IsValid(const ZolIVrnParm_var& parameter) { return parameter && parameter->IsLinkable(); }

ZolBaseUnknown_var GetDocument(const ZolILinkableObject_var& object)
{
  return object ? ZolTake(object->GetDocument()) : nullptr;
}

/** The parameters of the element that a text of the annotation can show. */
int CountLinkableParameters(ZolBaseUnknown* annotation, ZolBaseUnknown* element)
{
  const ZolILinkableObject_var linkable = annotation;
  ZOL_CHECK_HANDLER(linkable, return 0);
  const ZolBaseUnknown_var document = GetDocument(linkable);
  ZOL_CHECK_PTR(document, return 0);

  int count = 0;
  if (const ZolIParmPublisher_var publisher = element) {
    ZolListValZolBaseUnknown_var published;
    publisher->VisitChildren(ZolTake(ZolVrnCreateStandardVisitor(ZolIVrnParm::ClassId(), published)), 1);
    for (const ZolBaseUnknown_var& parameter : published)
      if (GetDocument(parameter) == document && IsValid(parameter)) ++count;
  }
  const ZolIParmSelector_var selector = element;
  if (selector && IsValid(selector->GetParameter())) ++count;
  return count;
}

/** The element nearest the leaf with such parameters, or null. */
ZolBaseUnknown* FindLinkableElement(ZolBaseUnknown* annotation, ZolPathElement* path)
{
  path->InitToLeafElement();
  while (ZolBaseUnknown* const element = path->NextFatherElement())
    if (CountLinkableParameters(annotation, element)) return element;
  return nullptr;
}

void AppendVisible(const ZolIParmPublisher_var& publisher, ZolListValZolBaseUnknown_var& parameters)
{
  if (publisher) ZolParmDictionary::VisibleParms(publisher, parameters, ZolVrn::Boolean(1), 0);
}

}  // namespace

HRESULT ZolDrwAnnotServicesDSA::GetAttrLinkObject(ZolBaseUnknown* annotation, ZolPathElement* path,
                                                  ZolBaseUnknown** element)
{
  if (!path || !element || *element) return E_FAIL;
  *element = FindLinkableElement(annotation, path);
  if (!*element) return E_FAIL;
  (*element)->AddRef();
  return S_OK;
}

unsigned char ZolDrwAnnotServicesDSA::ValidAttrLinkObject(ZolBaseUnknown* annotation, ZolBaseUnknown* element)
{
  return CountLinkableParameters(annotation, element) > 0;
}

unsigned char ZolDrwAnnotServicesDSA::ValidAttrLinkObject(ZolBaseUnknown* annotation, ZolPathElement* path)
{
  return path && FindLinkableElement(annotation, path);
}

void ZolDrwAnnotServicesDSA::GetParmList(ZolISpecObject* feature, ZolListValZolBaseUnknown_var& parameters)
{
  parameters.RemoveAll();
  AppendVisible(feature, parameters);
  if (const ZolIParmSelector_var selector = feature)
    if (const ZolIVrnParm_var selected = selector->GetParameter(); IsValid(selected))
      parameters.Append(selected);
  if (const ZolIView_var view = feature) {
    ZolIDftViewMakeUp_var makeUp;
    ZolDftModelToolbox::FindMakeup(view, makeUp);
    AppendVisible(makeUp, parameters);
  }
  if (ZolIPrtPart_var(feature))
    AppendVisible(ZolQeiPartToProductNavigToolbox::GetProductsFromMechanicalPart(feature).Next(), parameters);
}

// ---- reframing

namespace {

/** A rectangle on the sheet. */
typedef ZolMathPoint2D Corners[4];

bool GetBox(const ZolPathElement* path, ZolBaseUnknown* selected, Corners corners)
{
  const ZolIDrwAnnotationComponent_var annotation = selected;
  if (!annotation) return false;
  annotation->GetCorners(corners[0], corners[1], corners[2], corners[3]);
  // The corners lie where the annotation does: a label has coordinates of its own for what it holds.
  const ZolQozCoordConverter converter(ZolTake(path->GetPathAbove(selected)));
  for (int i = 0; i < 4; ++i) converter.LeafToTop(corners[i]);
  return true;
}

/** The cell, or block of merged cells, whose text is selected. */
bool GetCellBox(ZolPathElement* tablePath, ZolBaseUnknown* selected, Corners corners)
{
  const ZolIDrwTable_var table = tablePath->GetLeafElement();
  ZOL_CHECK_HANDLER(table, return false);
  for (const ZolCellBlock& cell : ZolGetCells(table))
    if (cell.text == selected)
      return SUCCEEDED(ZolQelTableEditionService::GetSelectionData(tablePath, cell.firstRow, cell.firstColumn,
                                                                   cell.lastRow, cell.lastColumn, corners[0],
                                                                   corners[1], corners[2], corners[3]));
  return false;
}

}  // namespace

void ZolDrwAnnotServicesDSA::ReframeSelected(ZolPathElement* selection, ZolFrmEditor* editor)
{
  ZOL_ENSURE_PTR(selection);
  const ZolBaseUnknown_var selected = selection->GetLeafElement();
  ZOL_ENSURE_HANDLER(selected);

  Corners corners;
  const ZolVar<ZolPathElement> table = ZolTake(selection->GetSubPath("ZolIDrwTable"));
  if (!(table ? GetCellBox(table, selected, corners) : GetBox(selection, selected, corners))) return;
  ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer(editor);
  if (!viewer) return;

  const auto [left, right] =
      std::minmax({corners[0].GetX(), corners[1].GetX(), corners[2].GetX(), corners[3].GetX()});
  const auto [low, high] =
      std::minmax({corners[0].GetY(), corners[1].GetY(), corners[2].GetY(), corners[3].GetY()});
  ZolDfuViewerToolbox::ReframeOnCoordinates(viewer, static_cast<float>(left), static_cast<float>(right),
                                            static_cast<float>(low), static_cast<float>(high), 0, 1);
}
