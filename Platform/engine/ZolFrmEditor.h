#pragma once
#include <functional>

#include "ZolPathElement.h"
#include "ZolSO.h"

class ZolDocument;
class ZolISO;
ZOL_FORWARD(ZolISheet);

/** One a document window: the document's path, what is active in it, and the sets of selected objects. */
class ZolFrmEditor : public ZolBaseUnknown {
  ZOL_CLASS(ZolFrmEditor);

public:
  /** The path of the displayed root is UI-active at first. */
  explicit ZolFrmEditor(const ZolPathElement& root = ZolPathElement(), ZolDocument* document = nullptr);
  ~ZolFrmEditor() override;

  /** The editor of the current window, null without one; not referenced. */
  static ZolFrmEditor* GetCurrentEditor();
  /** Called by the layout when the current window changes. */
  static void SetCurrentEditor(ZolFrmEditor* editor);
  /** Drops the paths through deleted objects from the sets of all editors; true when there were any. */
  static bool RemoveDeleted();
  static void EmptyAllSets();
  /** Nothing is highlighted any more but what is selected. */
  static void ForgetHighlighted();

  // Always there, not referenced.
  ZolCSO* GetCSO() { return &_selected; }
  ZolHSO* GetHSO() { return &_highlighted; }
  ZolPSO* GetPSO() { return &_preselected; }
  ZolSDO* GetSDO() { return &_palette; }
  /** The interactive set: objects shown over the model. Null where no maker is registered. */
  ZolISO* GetISO();
  /** The same, for who knows only its base. */
  ZolSO* GetInteractiveSet() { return GetISO() ? _interactiveOwner.operator->() : nullptr; }
  /** The interactive set is a class of the folder above, which registers here how it is made. */
  template <class Set>
  static void SetISOMaker(Set* (*make)(ZolFrmEditor*))
  {
    s_makeISO = [make](ZolFrmEditor* editor, ZolVar<ZolSO>& owner) {
      Set* const set = make(editor);
      owner = ZolTake<ZolSO>(set);
      return set;
    };
  }

  ZolPathElement GetUIActiveObject() const { return _active; }
  void SetUIActiveObject(const ZolPathElement& path) { _active = path; }
  ZolPathElement GetRootPath() const { return _root; }
  ZolDocument* GetDocument() const { return _document; }
  /** Null unless a test gives one. */
  ZolBaseUnknown* GetCompass(int) const { return _compass; }
  void SetCompass(ZolBaseUnknown* compass) { _compass = compass; }

  /** The UI-active path and its active children: drawing, current sheet, current view. */
  void GetWorkingPath(ZolPathElement& path) const;
  /** The sheet in that path; null where the document has none. */
  ZolISheet_var GetShownSheet() const;

private:
  ZolPathElement _root, _active;
  ZolDocument* _document;
  ZolHSO _highlighted;
  ZolCSO _selected{&_highlighted};
  ZolPSO _preselected;
  ZolSDO _palette;
  ZolBaseUnknown_var _compass;
  ZolISO* _interactive = nullptr;
  ZolVar<ZolSO> _interactiveOwner;

  static std::function<ZolISO*(ZolFrmEditor*, ZolVar<ZolSO>& owner)> s_makeISO;
};
