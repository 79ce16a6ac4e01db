#pragma once
#include "ZolVidCtl.h"

class ZolVidCtlTextEditor;
class ZolVidFraDialog;

/** The panel in which the user writes custom lists, a line each: "Sizes: S, M, L". */
class ZolQesManageCustomListVID : public ZolVidCtl {
  ZOL_CLASS(ZolQesManageCustomListVID);

public:
  explicit ZolQesManageCustomListVID(ZolCommand* father);
  /** A hidden dialog with this panel. It keeps the lists when it is accepted, before it tells so. */
  static ZolVidFraDialog* CreateCustomListDialog(ZolCommand* father);

  /** The type of the tables whose lists are shown. */
  void SetPreferenceKey(const ZolString& tableType) { _tableType = tableType; }
  HRESULT BuildFromPreferencesAndSettings();
  HRESULT Store() const;

private:
  ZolString _tableType;
  ZolVidCtlTextEditor* _editor;
};
