/*
 * Edits the filter of a view found through the current selection, and gives up when there is none.
 * The public constructor finds the view and hands it to the private one, which fills the members
 * that the base command works with. BuildGraph may then create a ZolUnfilteredView for the time of
 * editing, which Cancel ends. The static product is shared by all these commands and decides
 * whether object filters are offered.
 */
#include "ZolHostEditFilterCmd.h"

#include "ZolFilterOwner.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolHostFilterableObjectAgent.h"
#include "ZolViewFilter.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolHostEditFilterCmd, Implementation, ZolQelEditFilterCmd, "ZolNull");
ZOL_FACTORY(ZolHostEditFilterCmd);

ZolBaseUnknown_WR ZolHostEditFilterCmd::s_product;

/** Null when the view has no filter. */
static ZolFilterOwner* FindOwner(const ZolPathElement* view)
{
  const ZolViewObject* const object = view ? ZolViewObject::Find(view->GetLeafElement()) : nullptr;
  return object ? object->FindChild<ZolFilterOwner>() : nullptr;
}

/** The first selected view that has a filter, or in which something selected lies; null without one. */
static ZolVar<ZolPathElement> FindSelectedView()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return nullptr;
  const auto selected = editor->GetCSO()->GetPaths();
  const ZolViewObject* asked = nullptr;  // of many elements mostly all lie in one view
  // Asks for a filter only when the view differs from that of the element before: for elements in
  // views A, A, B it asks at the first and the third. An element in no view, met first, equals the
  // initial null and is passed over.
  const auto found = std::ranges::find_if(selected, [&](const auto& path) {
    const ZolViewObject* const view = ZolViewObject::Find(path->GetLeafElement());
    return std::exchange(asked, view) != view && FindOwner(path);
  });
  if (found == selected.end()) return nullptr;
  // Cut off at the view, so that the leaf of `_path` is the view even when something inside it was
  // selected.
  return ZolTake((*found)->GetPathTo(ZolViewObject::Find((*found)->GetLeafElement())));
}

ZolHostEditFilterCmd::ZolHostEditFilterCmd() : ZolHostEditFilterCmd(FindSelectedView()) {}

ZolHostEditFilterCmd::ZolHostEditFilterCmd(ZolPathElement* view)
    : ZolQelEditFilterCmd("ZolHostEditFilterCmd", ZolExclusiveCommand)
{
  _path = view;
  ZolFilterOwner* const owner = FindOwner(view);
  _firstContext = _secondContext = owner;
  _options = RemembersWindow | HasTwoWindows;
  // Decided once, at construction, so the product has to be set before.
  if (s_product.Get()) _options |= HasObjectFilters;
  _attributeMask = Visibility | LowIntensity | Pick | Cut | Color;
  _filterMode = owner && owner->IsDisplaying() ? ZolQelDisplayingFilter : ZolQelConcealingFilter;
  _preferenceSuffix = "Test";
  _restoreShowStateId = ZolIDriRestoreShowState::ClassId();
  if (!_firstContext) ZolGiveUp(this, "NoFilter");
}

// Defined here because the header only declares ZolUnfilteredView, and the unique_ptr needs the
// complete type to delete it.
ZolHostEditFilterCmd::~ZolHostEditFilterCmd() = default;

void ZolHostEditFilterCmd::BuildGraph()
{
  if (FAILED(Initialize())) return RequestDelayedDestruction();
  if (_filterMode == ZolQelDisplayingFilter)
    _unfiltered = std::make_unique<ZolUnfilteredView>(_path->GetLeafElement());
  ZolQelEditFilterCmd::BuildGraph();
}

ZolStatusChangeRC ZolHostEditFilterCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // Ended before the base class cancels; null, as in concealing mode, is fine here.
  _unfiltered = nullptr;
  return ZolQelEditFilterCmd::Cancel(from, notification);
}

ZolQelFilterableObjectAgent* ZolHostEditFilterCmd::CreateFilterableObjectAgent()
{
  return new ZolHostFilterableObjectAgent("SelectionAgent", ZolQelSelectMode, GetFilter());
}

HRESULT ZolHostEditFilterCmd::GetProductForObjectFilters(ZolIPLMComponent_var& product)
{
  product = s_product.Get();
  return product ? S_OK : E_FAIL;
}

HRESULT ZolHostEditFilterCmd::GetObjectsToRefresh(ZolListValZolBaseUnknown_var& objects)
{
  objects.Append(_path->GetLeafElement());
  return S_OK;
}
