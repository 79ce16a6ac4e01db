/*
 * Keeps a list of the living editors, maintained by constructor and destructor, so that static
 * calls can treat the selection sets of all of them at once. The current editor is a plain pointer
 * beside the list, set from outside and cleared when that editor dies. The working path is
 * computed anew at each call, going down from the UI-active path, and the shown sheet is looked up
 * in it.
 */
#include "ZolFrmEditor.h"

#include <algorithm>

#include "ZolISheet.h"
#include "ZolIWorkingContext.h"

ZOL_REGISTER(ZolFrmEditor, Implementation, ZolBaseUnknown, "ZolNull");

std::function<ZolISO*(ZolFrmEditor*, ZolVar<ZolSO>&)> ZolFrmEditor::s_makeISO;

static std::vector<ZolFrmEditor*> s_editors;
static ZolFrmEditor* s_current = nullptr;

ZolFrmEditor::ZolFrmEditor(const ZolPathElement& root, ZolDocument* document)
    : _root(root), _active(root), _document(document)
{
  s_editors.push_back(this);
}

ZolFrmEditor::~ZolFrmEditor()
{
  std::erase(s_editors, this);
  if (s_current == this) s_current = nullptr;
}

ZolFrmEditor* ZolFrmEditor::GetCurrentEditor() { return s_current; }

void ZolFrmEditor::SetCurrentEditor(ZolFrmEditor* editor) { s_current = editor; }

template <class Treat>
static void ForAllSets(Treat treat)
{
  // Copies that hold a reference: the walk stays valid even if a treatment creates or releases an
  // editor.
  const std::vector<ZolVar<ZolFrmEditor>> editors(s_editors.begin(), s_editors.end());
  for (const auto& editor : editors) {
    const std::initializer_list<ZolSelectionSet*> sets{editor->GetCSO(), editor->GetHSO(), editor->GetPSO(),
                                                       editor->GetSDO()};
    for (ZolSelectionSet* set : sets) treat(*set);
  }
}

bool ZolFrmEditor::RemoveDeleted()
{
  bool removed = false;
  // With `|=` each set is cleaned, even after an earlier one has reported a removal; `||` would
  // stop there.
  ForAllSets([&removed](ZolSelectionSet& set) { removed |= set.RemoveDeleted(); });
  return removed;
}

void ZolFrmEditor::EmptyAllSets()
{
  ForAllSets([](ZolSelectionSet& set) { set.Empty(); });
}

void ZolFrmEditor::ForgetHighlighted()
{
  for (const ZolVar<ZolFrmEditor> editor : std::vector(s_editors))
    editor->_highlighted.AddSO(&editor->_selected);
}

ZolISO* ZolFrmEditor::GetISO()
{
  // Tried again at each call while it is null, so a maker may also be registered after the editor
  // was created.
  if (!_interactive && s_makeISO) _interactive = s_makeISO(this, _interactiveOwner);
  return _interactive;
}

ZolISheet_var ZolFrmEditor::GetShownSheet() const
{
  ZolPathElement path;
  GetWorkingPath(path);
  return path.FindElement(ZolISheet::ClassId());
}

void ZolFrmEditor::GetWorkingPath(ZolPathElement& path) const
{
  path = _active;
  ZolIWorkingContext_var context = path.GetLeafElement();
  // Ends at the first element that has no working context or no active child.
  while (ZolBaseUnknown* const child = context ? context->GetActiveChild() : nullptr) {
    path.AddChildElement(child);
    context = child;
  }
}
