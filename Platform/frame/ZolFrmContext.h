#pragma once
#include "ZolFrmEditor.h"

/** Leads the user to other places of what an editor shows. */
class ZolFrmContext {
public:
  static ZolFrmContext* GetContext()
  {
    static ZolFrmContext context;
    return &context;
  }
  /** E_FAIL for an empty path, or through something deleted. */
  HRESULT SetActivePath(ZolFrmEditor* editor, const ZolPathElement& path, int)
  {
    if (!editor || !path.GetSize() || path.IsNull()) return E_FAIL;
    editor->SetUIActiveObject(path);
    return S_OK;
  }
};
