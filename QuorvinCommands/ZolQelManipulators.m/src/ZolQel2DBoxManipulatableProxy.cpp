/*
 * Puts a movable box in front of an object, so that a drag can be shown before the object itself
 * changes. OnBeginManipulate asks UsePhantom which way the drag goes: either Transform passes each
 * step straight to TransformModel, or the steps are gathered in _pending. The box getters apply
 * _pending to what the model returns, so they give the place of the phantom. OnEndManipulate hands
 * the gathered move to the model in one piece, unless BeginAgain has undone it. Abandon drops it
 * and leaves phantom mode.
 */
#include "ZolQel2DBoxManipulatableProxy.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolIQelPlane.h"
#include "ZolPathElement.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQel2DBoxManipulatableProxy, Implementation, ZolI2DBoxManipulatable, "ZolNull");

class ZolEZolQel2DBoxManipulatableProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQel2DBoxManipulatableProxyModelEvents);
};
ZOL_REGISTER(ZolEZolQel2DBoxManipulatableProxyModelEvents, DataExtension, ZolIModelEvents,
             "ZolQelAnnot2DBoxManipulatableProxy", "ZolDrwDitto2DBoxManipulatableProxy",
             "ZolQelPictureProxyPhantom");
ZOL_TIE(ZolIModelEvents, ZolEZolQel2DBoxManipulatableProxyModelEvents);

ZolQel2DBoxManipulatableProxy::ZolQel2DBoxManipulatableProxy(ZolPathElement* path,
                                                             const ZolBaseUnknown_var& object,
                                                             unsigned char withFrame)
    : _object(object),
      _tolerance(ZolQozTolerances(object).GetTolerance(ZolQozTolerances::Length)),
      _isWithFrame(withFrame)
{
  ZOL_ENSURE_HANDLER(_object);
  // The destructor takes this delegation back, so the two must stay paired.
  AddDelegatedInterface(_object);
  if (!path) return;
  // A path that is given must contain a plane. It is cloned, so later changes to the caller's path
  // do not reach the proxy.
  ZOL_ENSURE_PTR(path->FindElement(ZolIQelPlane::ClassId()));
  _pathToAnnotPlane = ZolTake(path->Clone());
}

ZolQel2DBoxManipulatableProxy::~ZolQel2DBoxManipulatableProxy()
{
  if (_object) RemoveDelegatedInterface(_object);
}

ZolBaseUnknown_var ZolQel2DBoxManipulatableProxy::GetProfixiedObject() const { return _object; }

// The path is handed out with a reference added, which the caller must release. It may be null
// even though the result is S_OK.
HRESULT ZolQel2DBoxManipulatableProxy::GetPathToAnnotPlane(ZolPathElement*& path) const
{
  path = _pathToAnnotPlane;
  if (path) path->AddRef();
  return S_OK;
}

// ---- coordinates

void ZolQel2DBoxManipulatableProxy::SetCoordConverter(ZolPathElement& path)
{
  _converter.ModifyBasePath(&path);
}

void ZolQel2DBoxManipulatableProxy::SetCoordConverter(const ZolQozCoordConverter* converter)
{
  // Null puts back a default converter, so none from an earlier call stays in force.
  _converter = converter ? *converter : ZolQozCoordConverter();
}

void ZolQel2DBoxManipulatableProxy::SetRootToManipulatedObjectPlaneTransformation(
    const ZolMathTransformation& toPlane)
{
  _rootToPlane = toPlane;
}

// ---- the box, where the phantom is

HRESULT ZolQel2DBoxManipulatableProxy::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZOL_CHECK_TRUE(SUCCEEDED(GetModelBottomLeftCorner(corner)), return E_UNEXPECTED);
  corner = _pending * corner;
  return S_OK;
}

HRESULT ZolQel2DBoxManipulatableProxy::GetOverallDimensions(ZolMathVector2D& width,
                                                            ZolMathVector2D& height) const
{
  ZOL_CHECK_TRUE(SUCCEEDED(GetModelOverallDimensions(width, height)), return E_UNEXPECTED);
  // Width and height are vectors, so a pending shift leaves them alone and only a turn or a scale
  // changes them. After a shift by (5, 0) a corner at (1, 1) is reported at (6, 1), while the
  // width (10, 0) stays.
  width = _pending * width;
  height = _pending * height;
  return S_OK;
}

HRESULT ZolQel2DBoxManipulatableProxy::GetRotationCenter(ZolMathPoint2D& centre) const
{
  ZOL_CHECK_TRUE(SUCCEEDED(GetModelRotationCenter(centre)), return E_UNEXPECTED);
  centre = _pending * centre;
  return S_OK;
}

HRESULT ZolQel2DBoxManipulatableProxy::GetOrientation(const ZolPathElement* path, double& angle,
                                                      ZolMathVector2D& direction) const
{
  ZOL_CHECK_TRUE(SUCCEEDED(GetModelOrientation(path, angle, direction)), return E_UNEXPECTED);
  ZolMathPoint2D centre;
  double turned = 0;
  _pending.IsRotation(centre, turned);
  // The model's angle is in degrees and the pending one in radians: a pending quarter turn adds
  // 90.
  angle += turned * ZolRadianToDegree;
  return S_OK;
}

// ---- manipulation

void ZolQel2DBoxManipulatableProxy::DispatchModify()
{
  ZolDfsVisuEventsToolbox::DispatchModify(this, ZolBaseUnknown::ClassId());
}

void ZolQel2DBoxManipulatableProxy::SetUsePhantom(unsigned char isUsed)
{
  _isPhantomUsed = isUsed;
  DispatchModify();
}

void ZolQel2DBoxManipulatableProxy::OnBeginManipulate(Manipulation& kind)
{
  _pending = {};  // what an interrupted drag has left is not part of this one
  _isUndone = false;
  _isPhantomUsed = UsePhantom(kind);
  if (_isPhantomUsed) DispatchModify();
}

HRESULT ZolQel2DBoxManipulatableProxy::Transform(ZolMathTransformation2D& move)
{
  // Without a phantom the model follows at once, and nothing is left for OnEndManipulate to do.
  if (!_isPhantomUsed) {
    ZOL_CHECK_TRUE(SUCCEEDED(TransformModel(move)), return E_UNEXPECTED);
    DispatchModify();
    return S_OK;
  }
  ZolMathVector2D width, height;
  // These dimensions already include _pending, so the test below sees the box as this step would
  // leave it. A step that fails it is dropped with S_OK, and the drag goes on from the last good
  // box.
  GetOverallDimensions(width, height);
  // A phantom that has become a line could never be a box again.
  if ((move * width).Norm() <= _tolerance || (move * height).Norm() <= _tolerance) return S_OK;
  // The new step stands on the left, so it acts after those gathered before. Turned round, a shift
  // following a rotation would itself be rotated.
  _pending = move * _pending;
  // A step after BeginAgain counts again, so the end of the drag will change the model.
  _isUndone = false;
  DispatchModify();
  return S_OK;
}

void ZolQel2DBoxManipulatableProxy::Abandon()
{
  _pending = {};
  if (std::exchange(_isPhantomUsed, 0)) DispatchModify();
}

// Returns the phantom to the object but stays in phantom mode. If no step follows, _isUndone keeps
// OnEndManipulate from touching the model.
void ZolQel2DBoxManipulatableProxy::BeginAgain()
{
  if (!_isPhantomUsed) return;
  _pending = {};
  _isUndone = true;
  DispatchModify();
}

void ZolQel2DBoxManipulatableProxy::OnEndManipulate()
{
  if (!_isPhantomUsed) return;
  _isPhantomUsed = 0;
  // _pending is emptied before the model changes. Otherwise the getters would apply the move on
  // top of a model that already has it. Steps of (3, 0) and (2, 0) reach the model as one move by
  // (5, 0).
  const ZolMathTransformation2D whole = std::exchange(_pending, {});
  if (!_isUndone) ZOL_CHECK_TRUE(SUCCEEDED(TransformModel(whole)));
  DispatchModify();
}
