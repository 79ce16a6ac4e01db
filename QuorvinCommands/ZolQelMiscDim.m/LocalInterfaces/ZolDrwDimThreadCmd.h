#pragma once
#include <optional>

#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"
#include "ZolSwitchBar.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolPathElement;
class ZolPathElementAgent;
ZOL_FORWARD(ZolIDrwThread);

/** Dimensions threads: their diameter with its designation, and the length of those seen from aside. The user picks threads, or
 * the two lines of one. */
class ZolDrwDimThreadCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwDimThreadCmd);
  ZOL_CATALOG(ZolDrwDimThreadCmd, ZolStateCommand);

public:
  ZolDrwDimThreadCmd();
  ~ZolDrwDimThreadCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  void CreateOrientBar();

  unsigned char Filter_Thread(ZolDialogAgent* agent, ZolSO* candidates);
  unsigned char Filter_FirstLine(ZolDialogAgent* agent, void*);
  unsigned char Filter_SecondLine(ZolDialogAgent* agent, void*);
  bool IsThread(const ZolBaseUnknown_var& element) const;
  /** Drawn, or of a view whose edges are dimensioned as they are drawn. */
  bool IsLine(const ZolBaseUnknown_var& element) const;

  /** Parallel to the first one, in the same view. */
  bool CanBeSecondLine(const ZolBaseUnknown_var& second) const;

  void Action_ChangeOrientation();
  unsigned char Action_SetLocation(void*);
  void Action_SetFirstLine();
  void Action_CreateThreadDims();
  /** Its point counts when none was indicated before. */
  void KeepPlaceOfPick();
  void CreateTwoLineThreadDims(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second) const;
  void CreateThreadFeatureDim(const ZolIDrwThread_var& thread) const;
  void CreateGeneratedThreadDims(const ZolBaseUnknown_var& item) const;
  /** Of a thread seen from aside; the sign stands before its diameter. */
  void CreateWidthAndLength(const std::vector<ZolBaseUnknown_var>& elements, const char* sign) const;
  /** Null when the model makes none. */
  ZolIDrwDimDimension_var CreateDim(ZolDrwDimType type, const std::vector<ZolBaseUnknown_var>& elements,
                                    int orientation) const;
  /** None when the thread was selected before the command. */
  std::optional<ZolMathPoint2D> GetLocation(const ZolIView_var& view) const;
  /** The line goes clear of the outline, on the side of the location and at least as far out. */
  void PlaceBeside(const ZolIDrwDimDimension_var& dimension, const std::vector<ZolMathPoint2D>& thread) const;

  ZolBaseUnknown_var _firstLine;
  std::optional<ZolMathPoint2D> _place;  // on the sheet: the indicated point, else that of the pick
  int _associationMode = 0;              // 0: only up-to-date views of a part are dimensioned
  ZolOwned<ZolPathElementAgent> _threadAgent, _firstLineAgent, _secondLineAgent;
  ZolOwned<Zol2DPointIndication> _location;
  ZolOwned<ZolAgentSet> _agentSet;
  ZolSwitchBar _orientBar;  // codes of ZolDrwDimMeasuringMode
};
