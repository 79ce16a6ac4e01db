/*
 * Answers where a ditto lies and how it is turned, scaled and mirrored, and makes, checks and
 * explodes dittos. The questions about the place start from Read, which gets the six numbers of
 * the transformation and fails on a detail, as that has none. CreateInstance and CheckCycle go
 * through GetDetail instead and so work from a ditto or a detail. Several methods answer yes or no
 * by an HRESULT of 1 or 0, both of which count as success.
 */
#include <cmath>

#include "ZolDfsDittoServices.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDittoToolbox.h"
#include "ZolI2DDetail.h"
#include "ZolI2DFixTogether.h"
#include "ZolI2DWFFactory.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDscTransfoCommands.h"
#include "ZolISketch.h"
#include "ZolIUnknownList.h"
#include "ZolIView.h"
#include "ZolQozTolerances.h"

/** How the commands of the sketcher place and transform dittos. Details have it too, so that dittos can be made of them. */
class ZolEDrwDittoDcsTranfoCommands : public ZolIDscTransfoCommands {
  ZOL_CLASS(ZolEDrwDittoDcsTranfoCommands);

public:
  int GetCommandMask() override { return Mask; }
  HRESULT GetPosition(double& x, double& y) override;
  int GetSecondCommandMask() override { return Mask; }
  HRESULT GetAngle(double& angle) override;
  HRESULT GetScale(double& scale) override;
  HRESULT GetOrientation() override;
  HRESULT GetMirrorKind() override;
  HRESULT CreateInstance(const ZolISketch_var& sketch, ZolI2DDitto_var& ditto) override;
  HRESULT Explode(ZolListValZolBaseUnknown_var& geometry) override;
  HRESULT CheckCycle(const ZolI2DDetail_var* candidate) override;
  HRESULT NotifyPositionChange() override
  {
    return ZolDfsVisuEventsToolbox::DispatchModifyPositionMatrix(GetImpl(), nullptr, 3);
  }

private:
  static constexpr int Mask = 0x40202;

  HRESULT Read(double t[6]) const;
  double GetTolerance() const
  {
    return ZolQozTolerances(GetImpl()).GetTolerance(ZolQozTolerances::Comparison);
  }
  /** The one that the ditto shows, or the object itself when it is a detail. */
  ZolI2DDetail_var GetDetail() const;
};

ZOL_REGISTER(ZolEDrwDittoDcsTranfoCommands, CodeExtension, ZolIDscTransfoCommands, "DrwDetail");
ZOL_BOA(ZolIDscTransfoCommands, ZolEDrwDittoDcsTranfoCommands);

// ---- the place

HRESULT ZolEDrwDittoDcsTranfoCommands::Read(double t[6]) const
{
  const ZolI2DDitto_var ditto = GetImpl();
  ZOL_CHECK_HANDLER(ditto, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ditto->GetTransformation(t)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::GetPosition(double& x, double& y)
{
  double t[6] = {0, 0, 0, 0, 0, 0};
  if (FAILED(Read(t))) return E_UNEXPECTED;
  // The last two numbers are the shift; the first two pairs are the images of the X and Y axes.
  // {0, 2, -2, 0, 30, 40} lies at (30, 40) with scale 2.
  x = t[4], y = t[5];
  return S_OK;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::GetAngle(double& angle)
{
  angle = 0;
  double t[6] = {0, 0, 0, 0, 0, 0};
  if (FAILED(Read(t))) return E_UNEXPECTED;
  // An X axis shrunk to nothing has no direction, so there would be no angle to give.
  ZOL_CHECK_TRUE(std::hypot(t[0], t[1]) > GetTolerance(), return E_UNEXPECTED);
  double scale = 1;
  return ZolDittoToolbox::GetScaleAndAngle(GetImpl(), scale, angle);
}

HRESULT ZolEDrwDittoDcsTranfoCommands::GetScale(double& scale)
{
  scale = 1;
  double t[6] = {0, 0, 0, 0, 0, 0};
  if (FAILED(Read(t))) return E_UNEXPECTED;
  // The length of the image of the X axis alone; the Y axis is not looked at.
  scale = std::hypot(t[0], t[1]);
  ZOL_CHECK_TRUE(scale > GetTolerance(), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::GetOrientation()
{
  double t[6] = {0, 0, 0, 0, 0, 0};
  if (FAILED(Read(t))) return E_UNEXPECTED;
  // The sign of the determinant: 1 when not mirrored, 0 when mirrored. {1, 0, 0, -1} gives -1 and
  // so 0. Callers must compare the value, as SUCCEEDED holds for both.
  return t[0] * t[3] - t[1] * t[2] >= 0;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::GetMirrorKind()
{
  double angle = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(GetAngle(angle)), return E_UNEXPECTED);
  const HRESULT orientation = GetOrientation();
  ZOL_CHECK_TRUE(SUCCEEDED(orientation), return E_UNEXPECTED);
  // 0 is left for a mirrored ditto turned by more than half a turn; a mirrored one at a quarter
  // turn gives 1, as does any that is not mirrored.
  return orientation || angle <= ZolPI;
}

// ---- the detail

ZolI2DDetail_var ZolEDrwDittoDcsTranfoCommands::GetDetail() const
{
  const ZolI2DDitto_var ditto = GetImpl();
  if (!ditto) return GetImpl();
  void* detail = nullptr;
  ditto->GetDetail(ZolI2DDetail::ClassId(), &detail);
  // The reference that came through the void* is taken over here. If the ditto gave none, the
  // handle is null, which the callers test.
  return ZolTake(static_cast<ZolI2DDetail*>(detail));
}

HRESULT ZolEDrwDittoDcsTranfoCommands::CreateInstance(const ZolISketch_var& sketch, ZolI2DDitto_var& ditto)
{
  const ZolI2DDetail_var detail = GetDetail();
  ZOL_CHECK_HANDLER(detail, return E_UNEXPECTED);
  ZolBaseUnknown_var created;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsDittoServices::CreateDitto(sketch, detail, created)), return E_UNEXPECTED);
  ditto = created;
  const ZolI2DDitto_var original = GetImpl();
  // Made from a detail there is no place to copy, so the new ditto stays as it was created.
  if (!original) return S_OK;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDittoToolbox::ApplyMatrix(original, ditto, GetTolerance())),
                 return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::CheckCycle(const ZolI2DDetail_var* candidate)
{
  ZOL_CHECK_PTR(candidate, return E_UNEXPECTED);
  const ZolI2DDetail_var detail = GetDetail();
  ZOL_CHECK_HANDLER(detail, return E_UNEXPECTED);
  int hasCycle = 0;
  ZolCheckForDetailCycle(*candidate, detail, hasCycle);
  // 1 for a cycle and 0 for none; a negative value means that it could not be checked.
  return hasCycle != 0;
}

HRESULT ZolEDrwDittoDcsTranfoCommands::Explode(ZolListValZolBaseUnknown_var& geometry)
{
  const ZolI2DDitto_var ditto = GetImpl();
  ZOL_CHECK_HANDLER(ditto, return E_UNEXPECTED);
  const ZolIDrwEltInView_var element = ditto;
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZolIView_var view;
  element->GetView(view);
  // The factory itself is not used: this refuses a view that cannot hold loose geometry before
  // anything is changed.
  ZOL_CHECK_HANDLER(ZolI2DWFFactory_var(view), return E_UNEXPECTED);

  const auto items = ZolTake(new ZolIUnknownList);
  if (FAILED(ZolDfsDittoServices::Explode(ditto, 0, items))) {
    ZolCheckFailed("Failed to Explode", "");
    return E_FAIL;
  }
  for (int i = 0; i < items->GetCount(); ++i) {
    ZolBaseUnknown* item = nullptr;
    items->Item(i, &item);
    // Takes over the reference that Item gave, so that it is released at the end of the turn.
    const ZolBaseUnknown_var made = ZolTake(item);
    ZOL_CHECK_HANDLER(made, continue);
    if (const ZolI2DWFGeometry_var drawn = made) geometry.Append(drawn);
    if (const ZolI2DFixTogether_var group = made) geometry.Append(group);
  }
  // Last, so that a failed explosion leaves the ditto in place. If the deletion fails, the caller
  // already has the geometry in the list.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDftModelToolbox::DeleteSpec(ditto)), return E_UNEXPECTED);
  return S_OK;
}
