/*
 * Reads and moves a handle through whichever of its back-ends holds it, and forwards the rest of
 * the handle contract. Position calls go through AtPlace, which wraps a handle on a drawing in
 * OnSheet, so that callers work in leaf coordinates while the handle keeps sheet coordinates. The
 * other contract calls, apart from GetManipulationMode, go through Ask, which gets from the
 * back-end the interface that declares the operation. Placing a double arrow by its axis can also
 * set its length, which in turn sets new visibility limits.
 */
#include "ZolDrwDoubleArrowRep.h"
#include "ZolDrwHandle.h"
#include "ZolIQelHandleListener.h"
#include "ZolNUVCheck.h"
#include "ZolQVTHandle.h"
#include "ZolQelHandle.h"
#include "ZolQelHandleV3D.h"

// ---- place, in the view of the manipulated object

namespace {

/** A handle on a drawing stands in sheet coordinates. */
class OnSheet {
public:
  // AtPlace builds a new OnSheet for each call, so the converter is asked of the handle anew every
  // time.
  explicit OnSheet(ZolDrwHandle& handle) : _handle(handle), _converter(handle.GetCoordConverter()) {}

  HRESULT GetPosition(ZolMathPoint2D& point) const
  {
    // The conversion works in place on the caller's point, so the point holds a usable position
    // only when the result is a success.
    point = _handle.GetPosition().GetOrigin();
    return _converter.TopToLeaf(point);
  }
  HRESULT GetPosition(ZolMathAxis2D& axis) const
  {
    axis = _handle.GetPosition();
    return _converter.TopToLeaf(axis);
  }
  HRESULT SetPosition(const ZolMathPoint2D& point) const
  {
    // LeafToTop converts in place, hence the copy of the caller's constant point.
    ZolMathPoint2D origin = point;
    _converter.LeafToTop(origin);
    // Starting from the present axis changes the origin alone and keeps the handle's directions.
    ZolMathAxis2D axis = _handle.GetPosition();
    axis.SetOrigin(origin);
    _handle.SetPosition(axis);
    return S_OK;
  }
  HRESULT SetPosition(const ZolMathAxis2D& axis) const
  {
    ZolMathAxis2D onSheet = axis;
    _converter.LeafToTop(onSheet);
    _handle.SetPosition(onSheet);
    return S_OK;
  }

private:
  ZolDrwHandle& _handle;
  ZolQozCoordConverter _converter;
};

}  // namespace

// The first one set wins: the drawing handle, then the one in space, then the widget, which is
// used without a test and so must exist when the others do not. The callers pass lambdas taking
// auto&&, because OnSheet arrives as a temporary and the other two as lvalues.
template <class Call>
HRESULT ZolQelHandle::AtPlace(Call call)
{
  if (_onDrawing) return call(OnSheet(*_onDrawing));
  if (_inSpace) return call(*_inSpace);
  return call(*_widget);
}

HRESULT ZolQelHandle::GetPosition(ZolMathPoint2D& point)
{
  return AtPlace([&](auto&& place) { return place.GetPosition(point); });
}

HRESULT ZolQelHandle::GetPosition(ZolMathAxis2D& axis)
{
  return AtPlace([&](auto&& place) { return place.GetPosition(axis); });
}

HRESULT ZolQelHandle::SetPosition(const ZolMathPoint2D& point)
{
  return AtPlace([&](auto&& place) { return place.SetPosition(point); });
}

HRESULT ZolQelHandle::SetPosition(const ZolMathAxis2D& axis, double size)
{
  const HRESULT result = AtPlace([&](auto&& place) { return place.SetPosition(axis); });
  // The size counts only for a double arrow that has been placed successfully. A size of 0 or less
  // keeps the present length.
  if (SUCCEEDED(result) && _type == ZolQelHandleInfos::DoubleArrow && size > 0) SetArrowLength(size);
  return result;
}

void ZolQelHandle::SetCoordConverter(ZolQozCoordConverter* converter)
{
  // Only a handle on a drawing converts coordinates, so for the others the converter is ignored.
  if (_onDrawing) _onDrawing->SetCoordConverter(converter);
}

void ZolQelHandle::SetArrowLength(double length)
{
  auto* const drawing = dynamic_cast<Zol2DBagRep*>(_onDrawing ? _onDrawing->GiveUnderlyingRep()
                                                              : _inSpace->GiveUnderlyingRep());
  ZOL_NUV_ENSURE_PTR(drawing, "pHdlRepList");
  ZOL_NUV_ENSURE_TRUE(1 == drawing->GetChildCount(), "1==nbElem");
  // Children are counted from 1, so this is the single child that the check above requires.
  auto* const arrow = dynamic_cast<ZolDrwDoubleArrowRep*>(drawing->GetChild(1));
  ZOL_NUV_ENSURE_PTR(arrow, "pDoubleArrowRep");
  arrow->SetLength(length);
  // The limits must follow the length: a length of 20 gives limits built from 30.
  SetVisibilitySizeLimit(ZolQelHdlVisibilityLimits(length * 1.5));
}

// ---- the contract of handles: the back-end does it

template <class Interface, class... Parameters, class... Arguments>
HRESULT ZolQelHandle::Ask(HRESULT (Interface::*operation)(Parameters...), Arguments&&... arguments)
{
  // The interface is deduced from the member pointer, so &ZolIQelHandleListener::Update asks the
  // back-end for ZolIQelHandleListener. The local variable holds the interface during the call,
  // and a back-end without it gives E_FAIL.
  const ZolVar<Interface> backEnd = GetBackEnd();
  ZOL_NUV_CHECK_HANDLER(backEnd, "qiPtr", return E_FAIL);
  return ((*backEnd).*operation)(std::forward<Arguments>(arguments)...);
}

HRESULT ZolQelHandle::SetHandleActionOnCB(unsigned int reactions)
{
  return Ask(&ZolIQelHandle::SetHandleActionOnCB, reactions);
}

HRESULT ZolQelHandle::GetHandleActionOnCB(unsigned int& reactions)
{
  return Ask(&ZolIQelHandle::GetHandleActionOnCB, reactions);
}

HRESULT ZolQelHandle::SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
{
  return Ask(&ZolIQelHandle::SetVisibilitySizeLimit, limits);
}

HRESULT ZolQelHandle::SetPlaneTransfoPathElement(ZolPathElement* path)
{
  return Ask(&ZolIQelHandle::SetPlaneTransfoPathElement, path);
}

HRESULT ZolQelHandle::GetPlaneTransfoPathElement(ZolPathElement*& path)
{
  return Ask(&ZolIQelHandle::GetPlaneTransfoPathElement, path);
}

ZolIQelHandle::ManipulationMode ZolQelHandle::GetManipulationMode()
{
  // Ask cannot serve here, since it returns an HRESULT and this operation returns the mode itself.
  return ZolIQelHandle_var(GetBackEnd())->GetManipulationMode();
}

HRESULT ZolQelHandle::Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::Preactivate, observable, handle);
}

HRESULT ZolQelHandle::EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::EndPreactivate, observable, handle);
}

HRESULT ZolQelHandle::Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolPathElement* picked)
{
  return Ask(&ZolIQelHandleListener::Activate, observable, handle, picked);
}

HRESULT ZolQelHandle::BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::BeginManipulate, observable, handle);
}

HRESULT ZolQelHandle::Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::Manipulate, observable, handle);
}

HRESULT ZolQelHandle::EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end)
{
  return Ask(&ZolIQelHandleListener::EndManipulate, observable, handle, end);
}

HRESULT ZolQelHandle::HandleRemove(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::HandleRemove, observable, handle);
}

HRESULT ZolQelHandle::Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Ask(&ZolIQelHandleListener::Update, observable, handle);
}

HRESULT ZolQelHandle::SetTransparencyValue(unsigned int alpha)
{
  return Ask(&ZolIQelHandleListener::SetTransparencyValue, alpha);
}
