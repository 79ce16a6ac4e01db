#pragma once
#include "ZolBaseUnknown.h"

class ZolFrmEditor;
class ZolPathElement;

/** Cuts, copies and deletes what is selected in an editor. */
class ZolCCP_Actor {
public:
  enum DeleteType : int { Cuts = 0, Deletes = 1 };

  /** Without an editor it works on the current one. There is one clipboard, whatever its type. */
  explicit ZolCCP_Actor(int clipboardType = 0, ZolFrmEditor* editor = nullptr);

  // For all actors
  static void SetDeleteType(int type);
  static int GetDeleteType();
  /** 3 while something is cut. The one clipboard serves all types alike. */
  static void SetCCPType(int) {}
  /** Copies of what was copied last. */
  static std::vector<ZolBaseUnknown_var> GetClipboard();

  // In this order; each answers whether the next may follow
  bool Initialization();
  /** Takes the selection. */
  bool ReadCSO(int);
  /** Not when something lies in a locked view or sheet; the user is told. */
  bool CanCut(int);
  bool CanCopy() const { return !_elements.empty(); }
  bool Copy();
  /** Out of the drawing. */
  bool Cut();

  /** What was deleted leaves the selection. */
  void UpgradeCSO();

private:
  ZolFrmEditor* GetEditor() const;

  ZolBaseUnknown_WR _editor;
  const bool _hasEditor;
  std::vector<ZolVar<ZolPathElement>> _elements;
};
