/*
 * Keeps the list of curves that bound an area in step with the current selection of the editor.
 * AddSelectedPath wraps a picked path in a SelectedCurve, puts it into the list and selects it.
 * From then on the selection decides: a curve that is in the list but no longer selected, or that
 * has been deleted, is passed over by GetElements and may be picked again.
 */
#include "ZolHostAreaFillSelectionAgent.h"

#include "IDMCurve2D.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDrawItem.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"

namespace {

// Holds the whole path and not just the curve, because the view is found on it and the current
// selection is searched by path.
class SelectedCurve : public ZolAreaFillSelectedElem {
public:
  explicit SelectedCurve(ZolPathElement* path) : _path(path) {}
  ZolPathElement* GetPath() const { return _path; }
  ZolBaseUnknown* GetCurve() const { return _path->GetLeafElement(); }
  ZolIView_var GetView() override { return _path->FindElement(ZolIView::ClassId()); }

private:
  ZolVar<ZolPathElement> _path;
};

const SelectedCurve& Get(const ZolVar<ZolAreaFillSelectedElem>& element)
{
  // Valid as long as the lists hold nothing but what AddSelectedPath has created.
  return static_cast<const SelectedCurve&>(*element);
}

}  // namespace

ZOL_REGISTER(ZolHostAreaFillSelectionAgent, Implementation, ZolAreaFillSelectionAgent, "ZolNull");

/** Generated edges can be followed while their view is up to date. */
int ZolHostAreaFillSelectionAgent::CheckAssociativity(const Elements& selected)
{
  // One generated edge in a view that allows no links to 3D is enough for a result of 1. Other
  // curves do not count, and an empty list gives 0.
  return std::ranges::any_of(selected, [](const auto& element) {
    return ZolIDrawItem_var(Get(element).GetCurve()) &&
           !ZolDfuDSVToolbox::AllowsLinksTo3D(element->GetView());
  });
}

bool ZolHostAreaFillSelectionAgent::AddSelectedPath(ZolPathElement* path, Elements& selected)
{
  // This has to come before the removal below, which would otherwise drop a curve that is still
  // selected.
  if (IsAlreadySelected(selected, path)) return false;
  // One that was deleted and came back is known, but not selected any more.
  std::erase_if(selected,
                [path](const auto& known) { return Get(known).GetCurve() == path->GetLeafElement(); });
  selected.push_back(ZolTake(new SelectedCurve(path)));
  SetElementSelected(selected.back(), 1);
  return true;
}

void ZolHostAreaFillSelectionAgent::MoveSelectedElement(ZolAreaFillSelectedElem* element, Elements& to, int)
{
  // Appends without touching the current selection; taking the element out of its former list is
  // not done here.
  to.push_back(element);
}

void ZolHostAreaFillSelectionAgent::SetElementSelected(ZolAreaFillSelectedElem* element, int on)
{
  ZolPathElement* const path = static_cast<SelectedCurve*>(element)->GetPath();
  ZolCSO* const selection = GetEditor()->GetCSO();
  // A deleted curve can still be taken out of the selection, but it is not put into it.
  if (!on)
    selection->RemoveElement(path);
  else if (!path->GetLeafElement()->IsNull())
    selection->AddElement(path);
}

void ZolHostAreaFillSelectionAgent::GetElements(const Elements& selected,
                                                ZolListValZolBaseUnknown_var& elements)
{
  // Appends in the order of picking and does not clear the list of the caller.
  for (const auto& element : selected)
    if (IsSelected(element)) elements.Append(Get(element).GetCurve());
}

bool ZolHostAreaFillSelectionAgent::IsAlreadySelected(const Elements& selected, ZolPathElement* path)
{
  return std::ranges::any_of(selected, [&](const auto& element) {
    return Get(element).GetCurve() == path->GetLeafElement() && IsSelected(element);
  });
}

bool ZolHostAreaFillSelectionAgent::IsSelected(const ZolVar<ZolAreaFillSelectedElem>& element)
{
  // Locate gives a negative number for a path that is not selected; position 0 is a valid one.
  return GetEditor()->GetCSO()->Locate(Get(element).GetPath()) >= 0 && !Get(element).GetCurve()->IsNull();
}

bool ZolHostAreaFillSelectionAgent::IsValidPath(ZolPathElement* path)
{
  ZolBaseUnknown* const element = path->GetLeafElement();
  const bool isGeometry = ZolI2DWFGeometry_var(element) || ZolIDrawItem_var(element);
  // Being a curve is a condition of its own: drawn geometry such as a point passes the first test
  // and fails here.
  return isGeometry && IDMCurve2D_var(element) && ZolQelViewEditability::IsEditable(path) == S_OK;
}

void ZolHostAreaFillSelectionAgent::ResetElements(const ZolListValZolBaseUnknown_var&,
                                                  const Elements& selected, int)
{
  // The entries stay in the list and merely lose their selection.
  for (const auto& element : selected) SetElementSelected(element, 0);
}
