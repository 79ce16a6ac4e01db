/*
 * Gives the frames of the view dialog their common ways to place widgets, connect agents and show
 * names. A frame first builds its widgets and ties each event to an agent slot with AcceptOn; the
 * slot may be filled later through Keep.
 */
#include "ZolViewDefinitionFrame.h"

#include "ZolDlgCombo.h"
#include "ZolDlgSelectorList.h"
#include "ZolQeuDialogToolbox.h"

// ---- widgets

void ZolViewDefinitionFrame::Place(ZolDialog* widget, int row, int column) const
{
  static constexpr unsigned Fill = 30;
  // Callers count rows and columns from 1, the grid from 0: (2, 3) goes to cell (1, 2).
  widget->PlaceInGrid(row - 1, column - 1, 1, 1, Fill);
  widget->SetTitle(GetResourceText(widget->GetName() + ".Title"));
}

ZolDlgSelectorList* ZolViewDefinitionFrame::AddSelector(const char* name, int row, int column,
                                                        ZolDialog* parent)
{
  auto* const selector = Add<ZolDlgSelectorList>(name, row, column, parent);
  selector->SetVisibleTextHeight(1);
  // One empty line from the start gives GetLine(0) something to read before a name is shown.
  selector->SetLine({});
  return selector;
}

void ZolViewDefinitionFrame::Fill(ZolDlgCombo* combo, std::initializer_list<const char*> keys) const
{
  for (const char* const key : keys) combo->SetLine(GetResourceText(key));
}

void ZolViewDefinitionFrame::SetHelpOf(ZolDialog* widget, const char* key, bool inLayout) const
{
  ZolQeuDialogToolbox::SetHelp(widget, GetResourceFilename(0), ZolString(key) + (inLayout ? "Wkv" : "QVT"));
}

// ---- agents

HRESULT ZolViewDefinitionFrame::Keep(Agent& kept, ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  kept = agent;
  return S_OK;
}

void ZolViewDefinitionFrame::AcceptOn(ZolDialog* widget, ZolNotification* notification, Agent& agent)
{
  // Passes the address of the slot, not the agent in it, so the slot must be a member that lives
  // as long as the callback.
  AddAnalyseNotificationCB(widget, notification, &ZolViewDefinitionFrame::OnEvent, &agent);
}

void ZolViewDefinitionFrame::OnEvent(ZolCommand*, ZolNotification*, void* agent)
{
  Accept(*static_cast<const Agent*>(agent));
}

void ZolViewDefinitionFrame::Accept(const Agent& agent)
{
  // An event whose slot was never filled is simply dropped.
  if (agent) agent->Accept();
}

// ---- values

void ZolViewDefinitionFrame::ShowName(ZolDlgSelectorList* selector, const ZolUnicodeString& name)
{
  selector->ClearLines();
  selector->SetLine(name);
}

HRESULT ZolViewDefinitionFrame::SelectName(ZolDlgSelectorList* selector, bool on, int notify)
{
  if (!on) {
    selector->ClearSelect();
    return S_OK;
  }
  // A failed focus doesn't prevent the selection; it is merely reported to the caller.
  const HRESULT result = ZolQeuDialogToolbox::SetFocusOnWidget(selector);
  selector->SetSelect(0, notify);
  return result;
}

void ZolViewDefinitionFrame::EndThirdState(ZolDialog* widget)
{
  if (widget->GetSensitivity() == ZolDlgThirdState) widget->SetSensitivity(ZolDlgEnable);
}
