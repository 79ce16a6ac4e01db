#pragma once
#include "ZolDlgFrame.h"
#include "ZolList.h"

class ZolDialogAgent;
class ZolDlgMultiList;
class ZolDlgPushButton;

/** Lists the styles of generated views, with buttons to update, delete and clean them up. */
class ZolQeuGVSFrm : public ZolDlgFrame {
  ZOL_CLASS(ZolQeuGVSFrm);

public:
  ZolQeuGVSFrm(ZolDialog* parent, const ZolString& name, std::uint64_t style = 0)
      : ZolDlgFrame(parent, name, style)
  {}

  /** Before Build: several styles can be selected. */
  void SetMultiSelection(int on) { _isMultiple = on != 0; }
  void Build();

  /** The agent is valued by each press. E_UNEXPECTED before Build. */
  HRESULT AcceptOnPushButtonUpdate(ZolDialogAgent* agent) { return Accept(_update, agent); }
  HRESULT AcceptOnPushButtonDelete(ZolDialogAgent* agent) { return Accept(_delete, agent); }
  HRESULT AcceptOnPushButtonCleanUp(ZolDialogAgent* agent) { return Accept(_cleanUp, agent); }

  // What UpdateMultilist shows. The unused styles are among the embedded ones; others are in files only.
  void SetListOfEmbeddedStyle(const ZolListValZolUnicodeString& names) { _embedded = names; }
  void SetListOfUnusedEmbeddedStyle(const ZolListValZolUnicodeString& names) { _unused = names; }
  void SetListOfXMLStyle(const ZolListValZolUnicodeString& names) { _files = names; }
  HRESULT UpdateMultilist();

  HRESULT SetSelectedStyle(const ZolListValZolUnicodeString& names);
  /** Without those in files only, which the buttons do not change. */
  HRESULT GetSelectedStyle(ZolListValZolUnicodeString& names) const;

private:
  ZolDlgPushButton* AddButton(const char* name);
  HRESULT Accept(ZolDlgPushButton* button, ZolDialogAgent* agent);

  bool _isMultiple = false;
  ZolDlgMultiList* _list = nullptr;
  ZolDlgPushButton *_update = nullptr, *_delete = nullptr, *_cleanUp = nullptr;
  ZolListValZolUnicodeString _embedded, _unused, _files;
};
