#pragma once
#include <optional>

#include "ZolDrwCoordConverter.h"
#include "ZolHandleCursor.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIQel2DLineAgentObservable.h"
#include "ZolManipulatorAgent.h"
#include "ZolNotification.h"
#include "ZolQelSettingsToolbox.h"

class Zol2DRep;
class ZolDrwHandle;
class ZolQelHandleObservable;

/** Sent to the father after every move of the segment. */
ZOL_NOTIFICATION(ZolQel2DLineManipNotif, -1);

/** Sent to the father when a drag ends. */
ZOL_NOTIFICATION(ZolQel2DLineManipEndNotif, -1);

/**
 * Moves a segment of a view by handles on its ends and on the whole of it. Agents with the same observable hear each other's
 * drags and may follow them.
 */
class ZolQel2DLineManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQel2DLineManipAgent);

public:
  /** Callers pass the sum as a number. At most one of Partner, Follower and Symmetric. */
  enum Style : unsigned int {
    MovesFirst = 0x1,
    MovesSecond = 0x2,
    Constrained = 0x8,  // ends slide along the segment, the whole of it moves across
    CursorAlongLine = 0x10,
    HasLineHandle = 0x20,
    Partner = 0x40,     // its ends follow those of others; Control aligns them
    Follower = 0x80,    // its ends follow those of others, unless Control is held
    Symmetric = 0x100,  // with Control the other end moves the opposite way
    MovesLine = 0x200
  };

  /** The view whose coordinates the segment has; before Build. */
  void CoordConverterToUse(ZolIView* view);
  HRESULT Build();
  unsigned int GetStyle() const { return _style; }
  /** Puts the handles where the segment is now. */
  HRESULT UpdateHandles();

  // ZolIQel2DLineAgentListener; the line is the one whose handle is dragged, moves have view coordinates

  HRESULT OnMovePoint(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                      unsigned char control);
  HRESULT OnMoveLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move, unsigned char control);
  HRESULT OnEndManipulate();

  void RequestDelayedDestruction() override;
  ~ZolQel2DLineManipAgent() override;

protected:
  /** The observable may be null. */
  ZolQel2DLineManipAgent(ZolI2DLineManipulatable* line, const ZolIQel2DLineAgentObservable_var& observable,
                         unsigned int style);

  /** What the handle on the whole segment draws. */
  virtual Zol2DRep* GetLineHandleRep() = 0;
  /** Whose settings say how large the handles are. */
  virtual ZolQelSettingsLocation GetSettingsLocation() = 0;

private:
  void Register();
  void Unregister();
  void AddHandles();
  /** Those on the ends act as one set. */
  ZolDrwHandle* AddHandle(const ZolString& name);
  /** Ends slide along the segment, the whole of it moves across. */
  void Constrain(const ZolMathVector2D& segment);
  void RemoveHandles();
  void RemoveHandleMove(ZolDrwHandle*& handle);
  /** On the sheet; false after a failed check. */
  bool GetPointsOnSheet(ZolMathPoint2D& first, ZolMathPoint2D& second);

  void BeginManipulate(ZolCommand* handle, ZolNotification* notification, void*);
  void Manipulate(ZolCommand* handle, ZolNotification* notification, void*);
  void EndManipulate(ZolCommand*, ZolNotification*, void*);
  void SetDoubleArrowCursor(ZolCommand* handle, ZolNotification*, void*);
  void ResetCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }

  HRESULT MovingPoint(int index, const ZolMathTransformation2D& move, unsigned char control);
  /** Before the first step with Control: then they are level with where the end still is, and follow it. */
  void AlignPartners(int index, bool control);
  /** The move that brings an end level with the same end of the other segment, or back. */
  HRESULT Align(ZolBaseUnknown* other, int index, unsigned char control, ZolMathTransformation2D& move);

  /** Tells the father. */
  void Tell(ZolNotification* notification);

  ZolDrwCoordConverter _converter;
  ZolIQel2DLineAgentObservable_var _observable;
  unsigned int _style;
  ZolDrwHandle* _firstHandle = nullptr;
  ZolDrwHandle* _secondHandle = nullptr;
  ZolDrwHandle* _lineHandle = nullptr;
  ZolVar<ZolQelHandleObservable> _handles;
  ZolHandleCursor _cursor;
  std::optional<double> _endOffset;  // how far back along the segment an alignment has moved an end
  bool _aligns = false;              // partners, in the present drag
};
