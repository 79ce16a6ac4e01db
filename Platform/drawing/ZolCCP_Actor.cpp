/*
 * Copies the selected features of an editor to a clipboard and deletes them from their drawing. An
 * actor first takes the selected paths into _elements, and the checks, Copy and Cut then work on
 * that list, not on the live selection. The clipboard and the delete type are static to this file,
 * so actors share them and they outlast each actor.
 */
#include "ZolCCP_Actor.h"

#include "ZolDftModelToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolFeatureObject.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolQelViewEditability.h"

namespace {

int s_deleteType = ZolCCP_Actor::Cuts;
std::vector<ZolVar<ZolFeatureObject>> s_clipboard;

[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(7, [] {
  s_deleteType = ZolCCP_Actor::Cuts;
  s_clipboard.clear();
});

}  // namespace

ZolCCP_Actor::ZolCCP_Actor(int, ZolFrmEditor* editor) : _editor(editor), _hasEditor(editor) {}

ZolFrmEditor* ZolCCP_Actor::GetEditor() const
{
  // An actor made for a certain editor never falls back to the current one, so the result is null
  // once its reference yields no editor.
  return _hasEditor ? dynamic_cast<ZolFrmEditor*>(_editor.Get().GetObject())
                    : ZolFrmEditor::GetCurrentEditor();
}

void ZolCCP_Actor::SetDeleteType(int type) { s_deleteType = type; }

int ZolCCP_Actor::GetDeleteType() { return s_deleteType; }

std::vector<ZolBaseUnknown_var> ZolCCP_Actor::GetClipboard()
{
  return {s_clipboard.begin(), s_clipboard.end()};
}

bool ZolCCP_Actor::Initialization()
{
  _elements.clear();
  return GetEditor() != nullptr;
}

bool ZolCCP_Actor::ReadCSO(int)
{
  ZolFrmEditor* const editor = GetEditor();
  if (!editor) return false;
  _elements = editor->GetCSO()->GetPaths();
  return !_elements.empty();
}

bool ZolCCP_Actor::CanCut(int)
{
  for (const ZolVar<ZolPathElement>& path : _elements) {
    // Only S_FALSE stops the cut. The first such path ends the loop, so the panel appears once.
    if (ZolQelViewEditability::IsEditable(path) != S_FALSE) continue;
    ZolDfuDSVToolbox::ShowLockPanel(0);
    return false;
  }
  return !_elements.empty();
}

bool ZolCCP_Actor::Copy()
{
  std::vector<ZolFeatureObject*> features;
  for (const ZolVar<ZolPathElement>& path : _elements)
    if (auto* const feature = dynamic_cast<ZolFeatureObject*>(path->GetLeafElement()->GetImpl()))
      features.push_back(feature);
  // What lies in another of them is copied with it.
  const std::vector<ZolFeatureObject*> all = features;
  // The test reads the separate list all, because erase_if shifts the elements of features while
  // it runs.
  std::erase_if(features, [&all](const ZolFeatureObject* feature) {
    return std::any_of(all.begin(), all.end(), [feature](const ZolFeatureObject* other) {
      return other != feature && feature->IsUnder(other);
    });
  });
  // Returning before the clear keeps the former clipboard when no feature was selected.
  if (features.empty()) return false;
  s_clipboard.clear();
  for (ZolFeatureObject* const copy : ZolFeatureObject::Clone(features)) {
    copy->EndCompany();  // in no drawing: what it is linked to does without it
    s_clipboard.push_back(ZolTake(copy));
  }
  return true;
}

bool ZolCCP_Actor::Cut()
{
  bool areGone = true;
  // A failed deletion does not stop the others.
  for (const ZolVar<ZolPathElement>& path : _elements)
    areGone &= SUCCEEDED(ZolDftModelToolbox::DeleteSpec(path->GetLeafElement()));
  return areGone;
}

void ZolCCP_Actor::UpgradeCSO()
{
  if (ZolFrmEditor* const editor = GetEditor()) editor->GetCSO()->RemoveDeleted();
}
