/*
 * Fills a frame with a two-column list of styles and three buttons. Build creates the controls,
 * the setters only store names, and UpdateMultilist turns these into lines. Selection is then read
 * and set on the lines shown, so a new set of names needs UpdateMultilist first.
 */
#include "ZolQeuGVSFrm.h"

#include "ZolDialogAgent.h"
#include "ZolDlgMultiList.h"
#include "ZolDlgPushButton.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolQeuGVSFrm, Implementation, ZolDlgFrame, "ZolNull");

static ZolUnicodeString GetText(const char* key) { return ZolMsgCatalog::BuildMessage("ZolQeuGVSFrm", key); }

// The name serves also as the message key of the title.
ZolDlgPushButton* ZolQeuGVSFrm::AddButton(const char* name)
{
  auto* const button = new ZolDlgPushButton(this, name);
  button->SetTitle(GetText(name));
  return button;
}

void ZolQeuGVSFrm::Build()
{
  _list = new ZolDlgMultiList(this, "Styles");
  _list->SetMultiple(_isMultiple);
  ZolListValZolUnicodeString titles;
  titles.Append(GetText("Name"));
  titles.Append(GetText("State"));
  _list->SetColumnTitles(titles);
  _update = AddButton("Update");
  _delete = AddButton("Delete");
  _cleanUp = AddButton("CleanUp");
}

HRESULT ZolQeuGVSFrm::Accept(ZolDlgPushButton* button, ZolDialogAgent* agent)
{
  // The button is null until Build has run.
  ZOL_CHECK_PTR(button && agent, return E_UNEXPECTED);
  agent->AcceptOnNotify(button, button->GetPushActivateNotification());
  return S_OK;
}

HRESULT ZolQeuGVSFrm::UpdateMultilist()
{
  ZOL_CHECK_PTR(_list, return E_UNEXPECTED);
  _list->ClearLines();
  const auto add = [this](const ZolUnicodeString& name, const char* state) {
    // Lines count from 0, so the count before adding is the index of the new line for both
    // columns.
    const int line = _list->GetLineCount();
    _list->SetColumnItem(0, name, line);
    _list->SetColumnItem(1, GetText(state), line);
  };
  // With A and B embedded, B unused, and B and C in files, the lines are A "Used", B "Unused", C
  // "File".
  for (const ZolUnicodeString& name : _embedded) add(name, _unused.Locate(name) ? "Unused" : "Used");
  for (const ZolUnicodeString& name : _files)
    if (!_embedded.Locate(name)) add(name, "File");
  return S_OK;
}

HRESULT ZolQeuGVSFrm::SetSelectedStyle(const ZolListValZolUnicodeString& names)
{
  ZOL_CHECK_PTR(_list, return E_UNEXPECTED);
  _list->ClearSelect();
  // Names that have no line are passed over without an error.
  for (int line = 0; line < _list->GetLineCount(); ++line)
    if (names.Locate(_list->GetLine(line))) _list->SetSelect(line);
  return S_OK;
}

HRESULT ZolQeuGVSFrm::GetSelectedStyle(ZolListValZolUnicodeString& names) const
{
  ZOL_CHECK_PTR(_list, return E_UNEXPECTED);
  names.RemoveAll();
  // A selected style that is in files only is dropped here, so the result can be empty although
  // lines are selected.
  for (int i = 0; i < _list->GetSelectCount(); ++i)
    if (const ZolUnicodeString name = _list->GetLine(_list->GetSelect(i)); _embedded.Locate(name))
      names.Append(name);
  return S_OK;
}
