#pragma once
#include "ZolDrwHandleType.h"
#include "ZolHandleOfGroup.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolVisuAttribute.h"
#include "ZolVisuHandle.h"

/**
 * A handle on a drawing. It reports to its group, and hides its representation while handles of the group are dragged.
 */
class ZolDrwHandle : public Zol2DVisuHandle, public ZolHandleOfGroup {
  ZOL_CLASS(ZolDrwHandle);

public:
  /** The observable may be null. The style, from 0 to 3, is only stored, as two flags. */
  static ZolDrwHandle* CreateDrwHandle(ZolCommand* father, const ZolString& name,
                                       ZolIQelHandleObservable* observable, int style,
                                       Zol2DManipulator::ManipulationStyle manipulation,
                                       ZolQelSettingsLocation location, Zol2DRep* rep);
  /** The settings of the location say how large it is. */
  static ZolDrwHandle* CreateDrwHandle(ZolCommand* father, const ZolString& name,
                                       ZolIQelHandleObservable* observable, int style,
                                       Zol2DManipulator::ManipulationStyle manipulation,
                                       ZolDrwHandleType type, ZolQelSettingsLocation location);
  ~ZolDrwHandle() override;

  // Representation

  /** The old one is destroyed. During a drag the new one shows at its end. With `priority` the handle gets the priority of
   * handles. */
  void SetNewHandleRepresentation(Zol2DRep* rep, int destroyOld, int priority);
  void SetNewHdlRep(Zol2DRep* rep) { SetNewHandleRepresentation(rep, 1, 0); }
  /** The one that the handle draws, or will draw after the drag. */
  Zol2DRep* GiveUnderlyingRep();
  /** Places the representation alone. */
  void SetMatrix(const Zol3x3Matrix& matrix) { GetBag()->SetMatrix(matrix); }
  HRESULT SetVisuAttribut(_VisAttributeID field, const unsigned int& value)
  {
    return ZolSetVisuAttribute(GetBag(), field, value);
  }

  // Coordinates

  /** Copied; null for the one of the path. */
  HRESULT SetCoordConverter(ZolQozCoordConverter* converter);
  ZolQozCoordConverter GetCoordConverter() const;
  /** In the coordinates of the converter. */
  ZolMathPoint2D GetMousePosition(ZolViewer* viewer, const ZolMathPoint2Df& pixel) const;

  // ZolIQelHandle

  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits);
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path);
  /** Not supported. */
  ZolIQelHandle::ManipulationMode GetManipulationMode();

  // ZolIQelHandleListener

  using ZolHandleOfGroup::Activate;
  HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end);
  HRESULT SetTransparencyValue(unsigned int alpha);

  void RequestDelayedDestruction() override;

protected:
  ZolDrwHandle(ZolCommand* father, const ZolString& name, int style,
               Zol2DManipulator::ManipulationStyle manipulation, Zol2DRep* rep);
  /** With a mode other than 0 sizes are model units. */
  ZolDrwHandle(ZolCommand* father, const ZolString& name, int style,
               Zol2DManipulator::ManipulationStyle manipulation, ZolDrwHandleType type, int mode, double size,
               const double* direction = nullptr);
  int InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data) override;

  unsigned int _transparency = 255;

private:
  Zol2DBagRep* GetBag() const { return static_cast<Zol2DBagRep*>(GetRep()); }
  void HideRep();
  void ShowRep();
  void Report(ZolCommand* sender, ZolNotification* notification);
  ZolVar<ZolPathElement> FindPicked(ZolCommand* sender, ZolNotification* notification) const;
  void ReportEnd(ZolCommand* sender, ZolNotification* notification);

  ZolVar<Zol2DRep> _hiddenRep;  // out of the bag during a drag
  std::unique_ptr<ZolQozCoordConverter> _converter;
  bool _isReporting = false;  // an event; the handle leaves its group only afterwards
};
