#pragma once
#include "ZolDialogAgent.h"
#include "ZolDlgFrame.h"

class ZolDlgCombo;
class ZolDlgSelectorList;

/** What the frames of the view definition dialog have in common: widgets in a grid, and the agents that hear of them. */
class ZolViewDefinitionFrame : public ZolDlgFrame {
protected:
  using ZolDlgFrame::ZolDlgFrame;
  typedef ZolVar<ZolDialogAgent> Agent;  // it may be gone before the dialog

  /** Rows and columns from 1. The catalog of this frame has the title under the widget's name. */
  template <class Widget>
  Widget* Add(const char* name, int row, int column, ZolDialog* parent = nullptr, std::uint64_t style = 0)
  {
    auto* const widget = new Widget(parent ? parent : this, name, style);
    Place(widget, row, column);
    return widget;
  }
  /** One line, which is empty at first. */
  ZolDlgSelectorList* AddSelector(const char* name, int row, int column, ZolDialog* parent = nullptr);

  /** The texts of these keys. */
  void Fill(ZolDlgCombo* combo, std::initializer_list<const char*> keys) const;
  /** Those of a text for the views of layouts, or of drawings. */
  void SetHelpOf(ZolDialog* widget, const char* key, bool inLayout) const;

  static HRESULT Keep(Agent& kept, ZolDialogAgent* agent);
  /** Whenever the widget sends this, the agent is valued. */
  void AcceptOn(ZolDialog* widget, ZolNotification* notification, Agent& agent);
  static void Accept(const Agent& agent);

  static void ShowName(ZolDlgSelectorList* selector, const ZolUnicodeString& name);
  /** On: the selector gets the focus and its line is selected; off: no line is selected. */
  static HRESULT SelectName(ZolDlgSelectorList* selector, bool on, int notify = 0);

  /** A value that all views have is no longer the third state. */
  static void EndThirdState(ZolDialog* widget);

private:
  void Place(ZolDialog* widget, int row, int column) const;
  void OnEvent(ZolCommand*, ZolNotification*, void* agent);
};
