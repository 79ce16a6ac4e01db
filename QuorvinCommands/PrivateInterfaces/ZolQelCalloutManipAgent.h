#pragma once
#include "ZolHandleCursor.h"
#include "ZolIQelCalloutManipulatable.h"
#include "ZolIQelHandleObservable.h"
#include "ZolManipulator.h"
#include "ZolManipulatorAgent.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQozCoordConverter.h"

class ZolDrwHandle;

/**
 * Edits the profile of a callout by handles on its two ends and on every segment. Who uses it listens to its handles.
 */
class ZolQelCalloutManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelCalloutManipAgent);

public:
  /** Callers pass the sum as a number. */
  enum Style : unsigned int {
    FreeEnds = 0x1,          // else they slide along their directions
    PlainOddSegments = 0x2,  // where the callout has plain ones
    LocalUndo = 0x4          // a step after every drag
  };

  ZolQelCalloutManipAgent(ZolPathElement* path, ZolIQelCalloutManipulatable* callout, unsigned int style);

  HRESULT Build();
  /** Builds the handles anew. */
  HRESULT SetCalloutManipStyle(unsigned int style);
  unsigned int GetCalloutManipStyle() const { return _style; }
  ZolIQelHandleObservable_var GetHandleObservable() const { return _handles; }

  void RequestDelayedDestruction() override;

private:
  typedef std::vector<ZolDrwHandle*> Handles;
  /** One step of a drag. */
  struct Drag {
    ZolIQelCalloutManipulatable_var callout;
    ZolListValZolMathPoint2D points;
    ZolDrwHandle* handle;
    ZolMathVector2D step;
    bool shift, control;
  };

  HRESULT RefreshHandles();
  HRESULT CreateHandles();
  HRESULT CreatePointHandles();
  HRESULT CreateSegmentHandles();
  ZolDrwHandle* CreateHandle(const ZolString& name, Zol2DManipulator::ManipulationStyle manipulation);
  HRESULT UpdateHandles();
  HRESULT UpdatePointHandles();
  HRESULT UpdateSegmentHandles();
  HRESULT RemoveHandles();
  /** At least two; E_UNEXPECTED after a failed check. */
  HRESULT GetPoints(ZolListValZolMathPoint2D& points) const;
  HRESULT GetPointsOnSheet(ZolListValZolMathPoint2D& points) const;
  ZolGraphicAttributeSet GetSegmentLook(ZolIQelCalloutManipulatable& callout, bool isPlain) const;

  void Move(ZolCommand* handle, ZolNotification* notification, void*);
  // These answer whether the drag goes on.
  bool MoveEnd(Drag& drag, int index);
  bool MoveConstrainedEnd(const Drag& drag, int index, const ZolMathVector2D& along);
  bool MoveSegment(const Drag& drag, int index);
  void EndManipulate(ZolCommand*, ZolNotification*, void*);
  void OpenMenu(ZolCommand*, ZolNotification* notification, void*);
  void UpdateCursor(ZolCommand* handle, ZolNotification*, void*);
  void EndPreactivate(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }
  ZolMathVector2D GetDirectionInView(const ZolDrwHandle& handle) const;

  Handles _pointHandles;  // first and last
  Handles _segmentHandles;
  ZolIQelHandleObservable_var _handles;
  ZolHandleCursor _cursor;
  unsigned int _style;
  ZolQelSettingsLocation _location = ZolQelSettingsDrafting;
  ZolQozCoordConverter _converter;
  ZolVar<ZolPathElement> _path;
};
