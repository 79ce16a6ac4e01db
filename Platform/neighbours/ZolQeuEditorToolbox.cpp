/*
 * Answers what is active in an editor and fills its selection sets. Queries for a view or sheet
 * cut the editor's working path at that kind and search the part that is left, while the UI-active
 * queries use the path that the editor gives for it. To select an element, BuildPath first
 * completes a father path down to it, and PutInSet then adds or removes the result. The
 * ZolSktEditorToolbox methods fill in the current editor or the UI-active path where the caller
 * names none, and pass the work on.
 */
#include "ZolQeuEditorToolbox.h"

#include "ZolFrmEditor.h"
#include "ZolIBuildPath.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"

namespace {

/** The working path down to the active object of a kind; empty without one. */
ZolVar<ZolPathElement> GetActivePath(ZolFrmEditor* editor, const char* kind)
{
  ZolPathElement working;
  editor->GetWorkingPath(working);
  const auto path = ZolTake(working.GetSubPath(kind));
  // An empty path instead of null lets the callers below use the result without a test: its size
  // is 0 and it has no leaf.
  return path ? path : ZolTake(new ZolPathElement);
}

HRESULT GetActiveObject(ZolFrmEditor* editor, const char* kind, const ZolClassId& iid, void** object)
{
  // The result pointer is cleared before the editor is tested, so a caller without an editor still
  // gets null and not an old value.
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  *object = nullptr;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  return GetActivePath(editor, kind)->Search(iid, object);
}

HRESULT GetActivePath(ZolFrmEditor* editor, const char* kind, ZolPathElement& path)
{
  // Emptied first, so that a failed check does not leave the caller with the path of an earlier
  // call.
  path.Empty();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  path = *GetActivePath(editor, kind);
  return path.GetSize() ? S_OK : E_FAIL;
}

HRESULT IsInActive(ZolFrmEditor* editor, const char* kind, ZolPathElement* path)
{
  ZOL_CHECK_PTR(editor && path, return E_UNEXPECTED);
  // Without an active view or sheet there is no leaf, and the answer is S_FALSE, not an error.
  ZolBaseUnknown* const active = GetActivePath(editor, kind)->GetLeafElement();
  return active && path->FindElement(active) ? S_OK : S_FALSE;
}

HRESULT PutInSet(ZolFrmEditor* editor, ZolPathElement* path, int set, int mode, int notify)
{
  ZOL_CHECK_PTR(editor && path, return E_UNEXPECTED);
  // The mode is tested before the set: a mode of 2 fails with E_INVALIDARG even for OtherSet,
  // which otherwise succeeds without doing anything.
  ZOL_CHECK_TRUE(mode == ZolQeuEditorToolbox::Add || mode == ZolQeuEditorToolbox::Remove,
                 return E_INVALIDARG);
  ZolSelectionSet* paths = nullptr;
  switch (set) {
    case ZolQeuEditorToolbox::OtherSet: return S_OK;
    case ZolQeuEditorToolbox::HighlightedSet: paths = editor->GetHSO(); break;
    case ZolQeuEditorToolbox::SelectedSet: paths = editor->GetCSO(); break;
    default: ZOL_CHECK_TRUE(false, return E_INVALIDARG);
  }
  // Removal hands over the caller's path as it is; only adding needs a copy, because the set goes
  // on using it after the call.
  if (mode == ZolQeuEditorToolbox::Remove)
    paths->RemoveElement(path, notify);
  else
    paths->AddElement(ZolTake(path->Clone()), notify);  // the caller may go on walking and cutting its own
  return S_OK;
}

void DispatchChanges(ZolFrmEditor* editor)
{
  editor->GetCSO()->DispatchChange();
  editor->GetHSO()->DispatchChange();
}

}  // namespace

// ---- what is active

HRESULT ZolQeuEditorToolbox::GetActiveWorkingView(ZolFrmEditor* editor, const ZolClassId& iid, void** object)
{
  return GetActiveObject(editor, ZolIView::ClassName(), iid, object);
}

HRESULT ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor* editor, ZolPathElement& path)
{
  return GetActivePath(editor, ZolIView::ClassName(), path);
}

HRESULT ZolQeuEditorToolbox::GetActiveWorkingSheet(ZolFrmEditor* editor, const ZolClassId& iid, void** object)
{
  return GetActiveObject(editor, ZolISheet::ClassName(), iid, object);
}

HRESULT ZolQeuEditorToolbox::GetActiveWorkingSheetPath(ZolFrmEditor* editor, ZolPathElement& path)
{
  return GetActivePath(editor, ZolISheet::ClassName(), path);
}

HRESULT ZolQeuEditorToolbox::GetUIActiveObject(ZolFrmEditor* editor, const ZolClassId& iid, void** object)
{
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  *object = nullptr;
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  // The editor's method of the same name gives a path, not an object; the active object is its
  // leaf. An empty path ends in E_FAIL.
  const ZolPathElement active = editor->GetUIActiveObject();
  return active.GetLeafElement() ? active.GetLeafElement()->QueryInterface(iid, object) : E_FAIL;
}

HRESULT ZolQeuEditorToolbox::GetUIActivePath(ZolFrmEditor* editor, ZolPathElement& path)
{
  path.Empty();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  path = editor->GetUIActiveObject();
  return path.GetSize() ? S_OK : E_FAIL;
}

// The second argument is ignored. The answer is 1 when the working path reaches a view, else 0.
unsigned char ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(ZolFrmEditor* editor, unsigned char)
{
  ZOL_CHECK_PTR(editor, return 0);
  return GetActivePath(editor, ZolIView::ClassName())->GetSize() > 0;
}

HRESULT ZolQeuEditorToolbox::IsInCurrentSheet(ZolFrmEditor* editor, ZolPathElement* path)
{
  return IsInActive(editor, ZolISheet::ClassName(), path);
}

HRESULT ZolQeuEditorToolbox::IsInCurrentView(ZolFrmEditor* editor, ZolPathElement* path)
{
  return IsInActive(editor, ZolIView::ClassName(), path);
}

// ---- paths

ZolPathElement* ZolQeuEditorToolbox::BuildPath(const ZolPathElement* fatherPath, ZolBaseUnknown* element)
{
  ZOL_CHECK_PTR(fatherPath && element, return nullptr);
  ZolBaseUnknown* const leaf = fatherPath->GetLeafElement();
  if (!leaf || element->IsNull()) return nullptr;
  // The ways below extend this clone, so the father path of the caller stays as it was and can
  // serve for the next element.
  const auto path = ZolTake(fatherPath->Clone());
  // The local variable drops its reference when the method ends; the one added here is what the
  // caller receives and has to release.
  const auto give = [](const ZolVar<ZolPathElement>& found) {
    found->AddRef();
    return static_cast<ZolPathElement*>(found);
  };
  // The element is already the end of the father path, so nothing is added.
  if (leaf->IsEqual(element)) return give(path);
  // First choice: the element completes the path itself. If it cannot, the ways below are tried.
  const ZolIQozBuildPathFromView_var inView = element;
  if (inView && SUCCEEDED(inView->BuildPathFromView(path))) return give(path);

  // An element with this interface has the last word: when it fails, or its path does not pass
  // through the leaf, the result is null and the fathers are not climbed.
  if (const ZolIBuildPath_var builder = element) {
    ZolPathElement* built = nullptr;
    if (FAILED(builder->ExtractPathElement(path, &built))) return nullptr;
    const auto found = ZolTake(built);
    return found->FindElement(leaf) ? give(found) : nullptr;
  }
  std::vector<ZolBaseUnknown_var> below;
  // Climbs from the element through its fathers until the leaf is met. For an element E in a group
  // G below the leaf, this collects E, then G.
  ZolISpecObject_var level = element;
  for (; level && !leaf->IsEqual(level); level = ZolTake(level->GetFather()))
    below.push_back(level->GetImpl());
  // The climb ran out of fathers without meeting the leaf, so the element is not below it.
  if (!level) return nullptr;
  // Collected from the bottom up, but a path grows from the top down, hence the reverse order: G
  // is added first, then E.
  for (auto object = below.rbegin(); object != below.rend(); ++object) path->AddChildElement(*object);
  return give(path);
}

// ---- sets

HRESULT ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor* editor, ZolPathElement* path, int set, int mode)
{
  return PutInSet(editor, path, set, mode, 1);
}

HRESULT ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor* editor, ZolPathElement* fatherPath,
                                               ZolBaseUnknown* element, int set, int mode)
{
  // BuildPath gives a reference that is ours; ZolTake releases it at the end, which is fine
  // because PutInSet adds a clone.
  const auto path = ZolTake(BuildPath(fatherPath, element));
  return path ? PutInSet(editor, path, set, mode, 1) : E_FAIL;
}

HRESULT ZolQeuEditorToolbox::PutElemsInEditorSO(ZolFrmEditor* editor, ZolPathElement* fatherPath,
                                                const ZolListValZolBaseUnknown_var& elements, int set,
                                                int mode)
{
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  HRESULT result = S_OK;
  for (const ZolBaseUnknown_var& element : elements) {
    const auto path = ZolTake(BuildPath(fatherPath, element));
    // Passes 0 for notify, unlike the calls for one element, since the changes are dispatched
    // together after the loop.
    const HRESULT one = path ? PutInSet(editor, path, set, mode, 0) : E_FAIL;
    // One failure does not stop the others. The last failure is what the caller gets: if the
    // second of three elements has no path, the first and third are still put in the set and the
    // result is E_FAIL.
    if (FAILED(one)) result = one;
  }
  // Also reached after failures, because some elements may have gone in.
  DispatchChanges(editor);
  return result;
}

HRESULT ZolQeuEditorToolbox::EmptySO(ZolFrmEditor* editor)
{
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  editor->GetCSO()->Empty();
  editor->GetHSO()->Empty();
  return S_OK;
}

// ---- without paths

HRESULT ZolSktEditorToolbox::EmptySO() { return EmptyEditorSO(ZolFrmEditor::GetCurrentEditor()); }

HRESULT ZolSktEditorToolbox::PutElemInSO(ZolBaseUnknown* element, int set, int mode)
{
  return PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), element, set, mode);
}

HRESULT ZolSktEditorToolbox::PutElemsInSO(const ZolListValZolBaseUnknown_var& elements, int set, int mode)
{
  return PutElemsInEditorSO(ZolFrmEditor::GetCurrentEditor(), elements, set, mode);
}

HRESULT ZolSktEditorToolbox::PutElemInEditorSO(ZolFrmEditor* editor, ZolBaseUnknown* element, int set,
                                               int mode)
{
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  ZolPathElement active = editor->GetUIActiveObject();
  return ZolQeuEditorToolbox::PutElemInEditorSO(editor, &active, element, set, mode);
}

HRESULT ZolSktEditorToolbox::PutElemsInEditorSO(ZolFrmEditor* editor,
                                                const ZolListValZolBaseUnknown_var& elements, int set,
                                                int mode)
{
  // Tested here already, as the editor is used on the next line, before the called method can
  // check it.
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  ZolPathElement active = editor->GetUIActiveObject();
  return ZolQeuEditorToolbox::PutElemsInEditorSO(editor, &active, elements, set, mode);
}

ZolPathElement* ZolSktEditorToolbox::BuildPath(ZolBaseUnknown* element, ZolPathElement* rootPath)
{
  if (rootPath) return ZolQeuEditorToolbox::BuildPath(rootPath, element);
  return BuildPathInEditor(ZolFrmEditor::GetCurrentEditor(), element);
}

ZolPathElement* ZolSktEditorToolbox::BuildPathInEditor(ZolFrmEditor* editor, ZolBaseUnknown* element,
                                                       ZolPathElement* parentPath)
{
  ZOL_CHECK_PTR(editor, return nullptr);
  // An explicit parent path wins over the UI-active one, but an editor is required in both cases.
  const ZolPathElement active = editor->GetUIActiveObject();
  return ZolQeuEditorToolbox::BuildPath(parentPath ? parentPath : &active, element);
}

HRESULT ZolSktEditorToolbox::RemoveDocumentFromPath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  // Sets the walk back to the front; otherwise the next call would go on from wherever the
  // caller's walk had stopped.
  path->InitToTopElement();
  ZolBaseUnknown* const top = path->NextChildElement();
  // A path that starts with something else, or is empty, is left alone and still counts as a
  // success.
  if (top && top->IsAKindOf("ZolDocument")) path->RemoveElement(top);
  return S_OK;
}
