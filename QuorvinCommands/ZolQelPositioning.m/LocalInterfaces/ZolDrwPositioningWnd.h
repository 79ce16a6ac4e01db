#pragma once
#include <map>

#include "ZolFrmDialog.h"

class ZolDialogAgent;
class ZolDlgSpinner;
class ZolDrwEltPositioningEngine;
class ZolQozTolerances;

/** The buttons and lengths by which the user aligns, spaces, distributes and moves elements. Each acts at once. */
class ZolDrwPositioningWnd : public ZolFrmDialog {
  ZOL_CLASS(ZolDrwPositioningWnd);
  ZOL_CATALOG(ZolDrwPositioningWnd, ZolFrmDialog);

public:
  /** Hidden and without widgets at first. The agent is accepted after each operation on the elements. */
  ZolDrwPositioningWnd(ZolDrwEltPositioningEngine& engine, ZolDialogAgent* operations);
  /** Does nothing when it is built already. */
  void Build(const ZolQozTolerances& tolerances);

private:
  /** A button and what it does. */
  struct Button;
  static const Button Buttons[];
  /** Buttons that share a spinner, which shows the length of the current one. */
  struct Group {
    ZolDlgSpinner* spinner = nullptr;
    const Button* current = nullptr;
    std::map<const Button*, double> lengths;  // remembered, in millimetres
  };

  typedef void (ZolDrwPositioningWnd::*Reaction)(ZolCommand*, ZolNotification*, void*);
  ZolDialog* AddFrame(const char* title, const char* frame);
  void AddSpinner(Group& group, ZolDialog* frame, const char* name, double limit);
  void AddButtons(int section, ZolDialog* frame, Reaction reaction);

  void OnAlign(ZolCommand* sender, ZolNotification*, void*);
  void OnSpaceOrDistribute(ZolCommand* sender, ZolNotification*, void*);
  void OnMove(ZolCommand* sender, ZolNotification*, void*);
  void OnSpinnerModified(ZolCommand* sender, ZolNotification*, void*);

  static const Button* FindButton(const ZolCommand* sender);
  /** The first press shows the button's length, the next one applies it. */
  void Press(Group& group, const Button& button);
  void Apply(const Button& button, double length = 0);
  static void SetIcons(ZolDialog* widget, const Button& button, bool isPressed);
  static void RefreshIcons(const Group& group);

  ZolDrwEltPositioningEngine& _engine;
  ZolDialogAgent* const _operations;
  Group _spacing, _moves;
};
