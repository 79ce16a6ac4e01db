#pragma once
#include "ZolIDrwTable.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolQelTableModes.h"
#include "ZolViewerEvents.h"

class ZolFrmEditor;
class ZolPathElement;
class ZolQelTableBarViewController;
class ZolQelTableOrientationManipAgent;
class ZolSO;
struct ZolTableAcquisition;
enum ZolQelTableDistributeMode : int;

/**
 * Lets the user place tables that a command has just created: beside them stand the positioning bar and the arrows that turn
 * them. There is one for all commands, which hand it what the position agent has acquired, then the tables, and take it away
 * when they end.
 */
class ZolQelPositioningManager : public ZolCommand {
  ZOL_CLASS(ZolQelPositioningManager);

public:
  enum Style : int {
    WithBar = 1,
    WithArrows = 2,
    OfOneSplitTable = 4  // the first of the objects is placed, the other pieces come along
  };

  /** Null when there is none and none is to be created. */
  static ZolQelPositioningManager* GetManager(unsigned char create);
  void DeleteManager();
  /** Takes away what the last hand-over has left on the screen, and the manager. */
  static void End();
  /** At the end of a command: they go with the handles that the tables get now, or at once if these get none. */
  static void LeaveToHandles(ZolFrmEditor* editor);

  /** Held weakly. They hear of changes by the notifications below, if somebody has asked for these. */
  HRESULT AddListener(ZolCommand* listener);
  HRESULT RemoveListener(ZolCommand* listener);
  ZolNotification* GetChangeBalloonModeNotification();
  ZolNotification* GetChangeOrientationManipNotification();

  /** To be set before the objects. */
  HRESULT SetStyle(const int& style) { return _style = style, S_OK; }
  // One entry an object; points in the view.
  HRESULT SetListOfConstraintType(const ZolRawCollint& types) { return _constraintTypes = types, S_OK; }
  HRESULT SetListOfPreOrientationMode(const ZolRawCollint& modes) { return _preOrientations = modes, S_OK; }
  HRESULT SetListOfConstraintLength(const ZolRawColldouble& lengths) { return _lengths = lengths, S_OK; }
  HRESULT SetListOfPositionPoint(const ZolListValZolMathPoint2D& points) { return _positions = points, S_OK; }
  HRESULT SetListOfExtremityPoint(const ZolListValZolMathPoint2D& points)
  {
    return _extremities = points, S_OK;
  }
  /** All five lists. */
  void SetAcquisitions(const std::vector<ZolTableAcquisition>& acquisitions);
  /** Paths to tables. */
  HRESULT SetListOfObject(ZolSO* objects);
  /** Under it the bar remembers its mode. */
  HRESULT SetPreferenceName(const ZolString& name) { return _preferenceName = name, S_OK; }
  HRESULT SetSplitOptionDestributionData(ZolQelTableDistributeMode mode, double distance);

  HRESULT CreateBarViewAndRedArrowManip();
  HRESULT DestroyBarViewAndRedArrowManip();

private:
  /** A table to be placed, as it was at the hand-over. */
  struct Object {
    ZolVar<ZolPathElement> path;
    ZolIDrwTable_var table;
    ZolRawColldouble heights = {}, widths = {};
    int fit = 0;  // into the length of its reference: a ZolQelTableCreationToolbox::Fit
    ZolOwned<ZolQelTableOrientationManipAgent> arrows = {};
  };

  ZolQelPositioningManager();
  ~ZolQelPositioningManager() override;

  void CB_ChangeMode(ZolCommand*, ZolNotification* notification, void*);
  void CB_ChangeOrientationManip(ZolCommand*, ZolNotification* notification, void*);
  /** Its means follow the tables, also through an undo; without them it ends. */
  void OnTableEvent(const char*, void*, ZolNotification*, void*, int);
  /** By the user: tells the listeners, if somebody has asked for the notification. */
  void EndChange(ZolNotification* notification);

  // Objects count from 0, as their entries in the lists from 1.

  int GetConstraintFit(const ZolIDrwTable_var& table, int constraintType, double length) const;
  void CreateArrows();
  int GetMode() const;
  /** With the pieces of a split table. */
  void PlaceObjects(int oldMode, int mode);
  void UpdateLinks(int mode);
  HRESULT UpdateCellSizeAsChangedMode(int oldMode, int mode, std::size_t i);
  void UpdateAnchorPointForConstraintOnRef(std::size_t i);
  void UpdateArrows(std::size_t i);

  /** Along the tables, to the right or up. */
  ZolMathDirection2D GetRowOfPieces() const;
  /** Puts the pieces to the left of the first one or above it, where the anchor asks for that. */
  void OrientSplitTablesAccordingToAnchorPoint();
  void UpdateAssociativeTablesForAnchorPointChange(bool isUpsideDown);

  static ZolOwned<ZolQelPositioningManager> s_manager;

  int _style = 0;
  ZolRawCollint _constraintTypes, _preOrientations;
  ZolRawColldouble _lengths;
  ZolListValZolMathPoint2D _positions, _extremities;
  std::vector<Object> _objects;
  std::vector<ZolIDrwTable_var> _pieces;  // of a split table, without the first
  bool _isStacked = false;
  double _distance = 0;
  ZolString _preferenceName;
  std::vector<ZolWeakPointer<ZolCommand>> _listeners;
  ZolOwned<ZolQelTableBarViewController> _bar;
};
