#pragma once
#include "ZolDrwHandleType.h"
#include "ZolHandleOfGroup.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolVisuAttribute.h"
#include "ZolVisuHandle.h"

/** A handle in the annotation plane of a 3D part: the drawing of a flat handle, laid on that plane. */
class ZolQVTHandle : public Zol3DVisuHandle, public ZolHandleOfGroup {
  ZOL_CLASS(ZolQVTHandle);

public:
  /** The observable may be null. The scale counts while handles zoom. */
  static ZolQVTHandle* CreateQVTHandle(const ZolString& name, ZolIQelHandleObservable* observable, int style,
                                       Zol3DManipulator::ManipulationStyle manipulation,
                                       ZolDrwHandleType type, ZolQelSettingsLocation location, double scale);

  // Place, in the coordinates of the annotation plane

  ZolMathPoint2D GetMousePosition(ZolViewer* viewer, const ZolMathPoint2Df& pixel);
  using Zol3DVisuHandle::GetPosition;
  HRESULT GetPosition(ZolMathPoint2D& point);
  HRESULT GetPosition(ZolMathAxis2D& axis);
  using Zol3DVisuHandle::SetPosition;
  HRESULT SetPosition(const ZolMathPoint2D& point) { return Place(ZolMathAxis2D(point), true); }
  HRESULT SetPosition(const ZolMathAxis2D& axis) { return Place(axis, false); }

  HRESULT SetVisuAttribut(_VisAttributeID field, const unsigned int& value)
  {
    return ZolSetVisuAttribute(GetBag(), field, value);
  }
  /** The drawing of the handle, shown or hidden; null when somebody else has changed the bag. */
  Zol2DBagRep* GiveUnderlyingRep();

  // ZolIQelHandle

  /** Ignored. */
  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits&) { return S_OK; }
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path);
  ZolIQelHandle::ManipulationMode GetManipulationMode() { return _mode; }

  // ZolIQelHandleListener

  using ZolHandleOfGroup::Activate;
  HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end);
  HRESULT SetTransparencyValue(unsigned int alpha);

  void SetTranslationDirection(const ZolMathDirection& direction) override;
  void SetRotationLine(const ZolMathLine& line) override;
  void SetTranslationPlane(const ZolMathPlane& plane) override;
  void RequestDelayedDestruction() override;
  int InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data) override;

protected:
  ~ZolQVTHandle() override;

private:
  ZolQVTHandle(const ZolString& name, int style, Zol3DManipulator::ManipulationStyle manipulation,
               ZolDrwHandleType type, ZolQelSettingsLocation location, double scale);

  Zol3DBagRep* GetBag() const { return static_cast<Zol3DBagRep*>(GetRep()); }
  Zol3DManipulator* Get3DManipulator() const { return static_cast<Zol3DManipulator*>(GetManipulator()); }
  HRESULT Place(const ZolMathAxis2D& axis, bool originAlone);
  void Report(ZolNotification* notification);
  /** Lays the drag in the annotation plane, as the viewer wants it. */
  void Align(ZolNotification* notification);

  unsigned int _transparency = 255;
  ZolWeakPointer<ZolViewer> _activationViewer;  // from press to release
  ZolVar<ZolRep> _detachedRep;                  // out of the bag during a drag
  ZolIQelHandle::ManipulationMode _mode;
  bool _isReporting = false;  // an event; the handle leaves its group only afterwards
};
