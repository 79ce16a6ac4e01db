#pragma once
#include "ZolBaseUnknown.h"

class ZolCommand;
class ZolFrmEditor;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor);

/**
 * The active objects of an editor, by default the current one, under a wanted interface: S_OK with a reference, or
 * E_FAIL and null.
 */
class ZolDftEditorToolbox {
public:
  /** The drawing. */
  static HRESULT GetActiveWorkingForm(const IID& iid, void** object);
  static HRESULT GetActiveWorkingForm(ZolFrmEditor* editor, const IID& iid, void** object);
  template <class Interface>
  static ZolVar<Interface> GetActiveWorkingForm(ZolFrmEditor* editor)
  {
    void* drawing = nullptr;
    GetActiveWorkingForm(editor, Interface::ClassId(), &drawing);
    return ZolTake(static_cast<Interface*>(drawing));
  }
  static HRESULT GetActiveWorkingView(const IID& iid, void** object);
  static HRESULT GetActiveWorkingSheet(const IID& iid, void** object);
  static HRESULT GetUIActiveObject(const IID& iid, void** object);

  /** S_OK when the described occurrence can be reached from what is active in the editor. */
  static HRESULT CheckFullPath(ZolFrmEditor* editor, PLMIOmbVirtualObjectDescriptor* descriptor);
  /** Nothing to undo or redo any more. */
  static HRESULT EmptyUndoLog(ZolCommand* command, int flag);
};
