#include "ZolDrwDimAgent.h"

#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIModelEvents.h"
#include "ZolIQelPlane.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwDimAgentAdapter, Implementation, ZolDimAgentExt, "ZolNull");
ZOL_REGISTER(ZolDrwDimAgent, Implementation, ZolDrwDimAgentAdapter, "ZolNull");

ZolDrwDimAgentAdapter::ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimDimension_var& dimension,
                                             std::uint64_t style, ManipulationContext context)
    : ZolDimAgentExt(path, dimension, style, context)
{
  TakePlane(path);
}

ZolDrwDimAgentAdapter::ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimSystem_var& system,
                                             std::uint64_t style, ManipulationContext context)
    : ZolDimAgentExt(path, system, style, context)
{
  TakePlane(path);
}

void ZolDrwDimAgentAdapter::TakePlane(ZolPathElement* path)
{
  if (!path) return;
  ZOL_ENSURE_PTR(path->FindElement(ZolIQelPlane::ClassId()));
  _planePath = ZolTake(path->Clone());
}

// ---- handles

ZolRep* ZolDrwDimAgentAdapter::GetDimensionRep()
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(GetElement(), ZolI2DGeoVisu::ClassId());
  return visu ? visu->GiveRep() : nullptr;
}

ZolVisuHandle* ZolDrwDimAgentAdapter::CreateManipHandles(ZolRep* rep, unsigned char again)
{
  if (HasCommand() && _sketcherMode) {
    // The user picks what lies under the new dimension.
    if (!again && !GetElement()->IsNull()) ZolDftVisPropertiesToolbox::SetPickMode(GetElement(), 0, 1);
    return nullptr;
  }
  if (!(_style & (Grabs | Menus))) return nullptr;
  auto* const handle = ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
      this, "Move", _ownObservable, 2, Zol2DManipulator::InPlane, _location, dynamic_cast<Zol2DRep*>(rep));
  handle->SetHandleActionOnCB(ZolIQelHandle::NeverHides | ZolIQelHandle::StaysQuiet);
  return handle;
}

ZolVisuHandle* ZolDrwDimAgentAdapter::CreateHandle(const ZolString& name,
                                                   Zol2DManipulator::ManipulationStyle movement)
{
  return ZolDrwHandle::CreateDrwHandle(this, name, _ownObservable, 0, movement, _location, nullptr);
}

void ZolDrwDimAgentAdapter::SetNewHandleRepresentation(ZolVisuHandle* handle, ZolRep* rep, int priority)
{
  auto* const onDrawing = dynamic_cast<ZolDrwHandle*>(handle);
  auto* const flat = dynamic_cast<Zol2DRep*>(rep);
  ZOL_ENSURE_PTR(onDrawing && flat);
  onDrawing->SetNewHandleRepresentation(flat, 1, priority);
}

// ---- changes of the dimension

static ZolNotificationDispatcher* GetDispatcher(const ZolIModelEvents_var& dimension)
{
  return dimension ? dimension->GetDispatcher() : nullptr;
}

int ZolDrwDimAgentAdapter::AddDimensionModificationCB()
{
  return AddCallback(GetDispatcher(GetElement()), ZolDrwDimensionNotification::ClassName(),
                     &ZolDrwDimAgentAdapter::RefreshOnDimensionModification);
}

void ZolDrwDimAgentAdapter::RefreshOnDimensionModification(const char*, void*, ZolNotification* change, void*,
                                                           int)
{
  const auto* const modified = dynamic_cast<ZolDrwDimensionNotification*>(change);
  if (!modified || !GetElement()->IsEqual(modified->GetObject())) return;
  RefreshHandles();
  UpdateManipulators();
}

void ZolDrwDimAgentAdapter::RemoveDimensionModificationCB()
{
  RemoveCallback(GetDispatcher(GetElement()), std::exchange(_dimensionCallback, 0));
}

// ---- places

void ZolDrwDimAgentAdapter::SetHandleTranslationDirection(ZolVisuHandle* handle,
                                                          const ZolMathDirection2D& inView)
{
  auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_ENSURE_PTR(flat);
  ZolMathVector2D onSheet = inView;
  _converter.ViewToSheet(onSheet);
  flat->SetTranslationDirection(onSheet);
}

void ZolDrwDimAgentAdapter::SetHandleRotationPoint(ZolVisuHandle* handle, const ZolMathPoint2D& centre)
{
  auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_ENSURE_PTR(flat);
  flat->SetRotationPoint(centre);
}

ZolMathPoint2D ZolDrwDimAgentAdapter::GetManipulatorPositionAxis(ZolVisuHandle* handle)
{
  const auto* const flat = dynamic_cast<Zol2DVisuHandle*>(handle);
  ZOL_CHECK_PTR(flat, return {});
  return flat->GetPosition().GetOrigin();
}

void ZolDrwDimAgentAdapter::SetManipulatorPositionAxis(ZolVisuHandle* handle, const ZolMathPoint2D& origin)
{
  auto* const manipulator = handle ? dynamic_cast<Zol2DManipulator*>(handle->GetManipulator()) : nullptr;
  ZOL_ENSURE_PTR(manipulator);
  ZolMathAxis2D axis = manipulator->GetPosition();
  axis.SetOrigin(origin);
  manipulator->SetPosition(axis);
}

ZolMathTransformation2D ZolDrwDimAgentAdapter::GetTransformationInView(ZolCommand* handle,
                                                                       ZolNotification* event)
{
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(handle, event);
  ZOL_CHECK_PTR(step, return {});
  return step->GetTransformation();
}

HRESULT ZolDrwDimAgentAdapter::GetViewerCoordinatesOnNotification(ZolCommand* handle, ZolNotification* event,
                                                                  ZolMathPoint2D& point)
{
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, event);
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  point = indication->GetSheetPoint();
  return S_OK;
}

// ---- settings

void ZolDrwDimAgentAdapter::ReadHandleRefSize(double& size)
{
  ZolQelSettingsToolbox::ReadHandleRefSize(_location, size);
}

void ZolDrwDimAgentAdapter::ReadAutoSnapOption(int& isOn)
{
  ZolQelSettingsToolbox::ReadIntSetting(_location, "RotSnapAuto", isOn);
}

void ZolDrwDimAgentAdapter::ReadAutoSnapRotationValue(double& degrees)
{
  ZolQelSettingsToolbox::ReadDoubleSetting(_location, "RotSnapAngle", degrees);
}

HRESULT ZolDrwDimAgentAdapter::SnapDimension(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& inView)
{
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), view);
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(&view, setting);
  return ZolDrwQDimMoveServices::SnapDimensionOnGrid(setting, dimension, inView);
}
