#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolFrmEditor;
class ZolPathElement;

/**
 * What is active in an editor, and its selection sets. Nothing is kept here: each answer comes from the editor's working
 * path (drawing, sheet, view). Without an editor every operation is a failed check.
 */
class ZolQeuEditorToolbox {
public:
  /** The sets of an editor, as commands number them. The first is read by nobody, so nothing is put there. */
  enum Set : int { OtherSet = 1, HighlightedSet = 2, SelectedSet = 4 };
  enum Mode : int { Add = 0, Remove = 1 };

  /** The current view, or the detail being edited, under an interface; when it lacks it, its sheet's and drawing's. E_FAIL
   * and null without a view, or when none of them offers it. The caller releases the object. */
  static HRESULT GetActiveWorkingView(ZolFrmEditor* editor, const ZolClassId& iid, void** object);
  template <class Interface>
  static ZolVar<Interface> GetActiveWorkingView(ZolFrmEditor* editor)
  {
    void* view = nullptr;
    GetActiveWorkingView(editor, Interface::ClassId(), &view);
    return ZolTake(static_cast<Interface*>(view));
  }
  /** Replaces the path by that of the view; without one it is emptied. */
  static HRESULT GetActiveWorkingViewPath(ZolFrmEditor* editor, ZolPathElement& path);
  static HRESULT GetActiveWorkingSheet(ZolFrmEditor* editor, const ZolClassId& iid, void** object);
  static HRESULT GetActiveWorkingSheetPath(ZolFrmEditor* editor, ZolPathElement& path);
  /** The drawing, or the 3D part while its annotations are edited. */
  static HRESULT GetUIActiveObject(ZolFrmEditor* editor, const ZolClassId& iid, void** object);
  template <class Interface>
  static ZolVar<Interface> GetUIActiveObject(ZolFrmEditor* editor)
  {
    void* active = nullptr;
    GetUIActiveObject(editor, Interface::ClassId(), &active);
    return ZolTake(static_cast<Interface*>(active));
  }
  static HRESULT GetUIActivePath(ZolFrmEditor* editor, ZolPathElement& path);
  static unsigned char IsThereAnActiveViewAvailable(ZolFrmEditor* editor, unsigned char flag);

  /** S_OK when the path holds the current sheet (view), S_FALSE when not: never test it as a truth value. */
  static HRESULT IsInCurrentSheet(ZolFrmEditor* editor, ZolPathElement* path);
  static HRESULT IsInCurrentView(ZolFrmEditor* editor, ZolPathElement* path);

  /** A new path: the father's, completed down to the element. Null when the element is not below its leaf. */
  static ZolPathElement* BuildPath(const ZolPathElement* fatherPath, ZolBaseUnknown* element);

  static HRESULT PutElemInEditorSO(ZolFrmEditor* editor, ZolPathElement* path, int set, int mode);
  static HRESULT PutElemInEditorSO(ZolFrmEditor* editor, ZolPathElement* fatherPath, ZolBaseUnknown* element,
                                   int set, int mode);
  static HRESULT PutElemsInEditorSO(ZolFrmEditor* editor, ZolPathElement* fatherPath,
                                    const ZolListValZolBaseUnknown_var& elements, int set, int mode);
  static HRESULT EmptySO(ZolFrmEditor* editor);
};

/** The same sets for objects that are given without a path, on the current editor where none is named. */
class ZolSktEditorToolbox {
public:
  static HRESULT EmptySO();
  static HRESULT EmptyEditorSO(ZolFrmEditor* editor) { return ZolQeuEditorToolbox::EmptySO(editor); }
  static HRESULT PutElemInSO(ZolBaseUnknown* element, int set, int mode);
  static HRESULT PutElemsInSO(const ZolListValZolBaseUnknown_var& elements, int set, int mode);
  static HRESULT PutElemInEditorSO(ZolFrmEditor* editor, ZolBaseUnknown* element, int set, int mode);
  static HRESULT PutElemsInEditorSO(ZolFrmEditor* editor, const ZolListValZolBaseUnknown_var& elements,
                                    int set, int mode);

  /** A new path from the root path, or from the editor's UI-active one, down to the element; null when it has no place
   * there. */
  static ZolPathElement* BuildPath(ZolBaseUnknown* element, ZolPathElement* rootPath = nullptr);
  static ZolPathElement* BuildPathInEditor(ZolFrmEditor* editor, ZolBaseUnknown* element,
                                           ZolPathElement* parentPath = nullptr);
  static HRESULT GetEditorUIActiveObject(ZolFrmEditor* editor, const ZolClassId& iid, void** object)
  {
    return ZolQeuEditorToolbox::GetUIActiveObject(editor, iid, object);
  }
  /** Drops a document from the front of the path. */
  static HRESULT RemoveDocumentFromPath(ZolPathElement* path);
};
