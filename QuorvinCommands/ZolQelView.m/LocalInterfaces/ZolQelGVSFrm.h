/*
 * Lets the user choose the style of a view in one combo. The id of each line is kept beside it, so
 * callers work with ids while the names are there to be read.
 */
#pragma once
#include "ZolList.h"
#include "ZolViewDefinitionFrame.h"

/** The style of a view. */
class ZolQelGVSFrm : public ZolViewDefinitionFrame {
  ZOL_CLASS(ZolQelGVSFrm);
  ZOL_CATALOG(ZolQelGVSFrm, ZolDlgFrame);

public:
  ZolQelGVSFrm(ZolDialog* parent, const ZolString& name);

  HRESULT AcceptOnStyleChange(ZolDialogAgent* agent) { return Keep(_agent, agent); }
  HRESULT GetStyle(ZolUnicodeString& id);
  HRESULT SetStyle(const ZolUnicodeString& id);
  HRESULT SetStyles(const ZolListValZolUnicodeString& ids, const ZolListValZolUnicodeString& names);

private:
  ZolDlgCombo* _combo;
  ZolListValZolUnicodeString _ids;  // of its lines
  Agent _agent;
};
