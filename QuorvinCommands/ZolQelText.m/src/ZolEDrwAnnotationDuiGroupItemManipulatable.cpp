/*
 * Lets an annotation component be handled as an item of a group, by giving its outline, its
 * graphic representation and an agent that manipulates it. Each method starts from the object that
 * this extension is attached to and asks it for the interface it needs.
 */
#include "ZolEDrwAnnotationDuiGroupItemManipulatable.h"

#include "ZolAnnotationCorners.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAnnotationComponent.h"

ZOL_REGISTER(ZolEDrwAnnotationDuiGroupItemManipulatable, CodeExtension, ZolIDuiGroupItemManipulatable,
             "DrwAnnotationComponent");
ZOL_BOA(ZolIDuiGroupItemManipulatable, ZolEDrwAnnotationDuiGroupItemManipulatable);

HRESULT ZolEDrwAnnotationDuiGroupItemManipulatable::GetItemOutline(ZolPathElement*,
                                                                   ZolListValZolMathPoint2D& corners)
{
  const ZolIDrwAnnotationComponent_var annotation = GetImpl();
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  const ZolAnnotationCorners frame(annotation);
  // Taken round the frame, so that each corner and the next one bound a side.
  for (const ZolMathPoint2D& corner : {frame.bottomLeft, frame.bottomRight, frame.topRight, frame.topLeft})
    corners.Append(corner);
  return S_OK;
}

ZolRep* ZolEDrwAnnotationDuiGroupItemManipulatable::GetItemRep(unsigned char& ownRep)
{
  // Set before the check, so the caller finds a value even when null is returned.
  ownRep = 0;
  const ZolI2DGeoVisu_var visu = GetImpl();
  ZOL_CHECK_HANDLER(visu, return nullptr);
  return visu->GiveRep();
}

ZolManipulatorAgent* ZolEDrwAnnotationDuiGroupItemManipulatable::CreateItemManipulator(
    ZolPathElement* path, const ZolIQelHandleObservable_var& observable, unsigned char elementMode)
{
  ZOL_CHECK_PTR(path, return nullptr);
  auto* const agent = new ZolDrwAnnotManipAgent(
      path, GetImpl(), elementMode ? ZolExtAnnotManipAgent::OfSelection : ZolExtAnnotManipAgent::OfGroup,
      ZolExtAnnotManipAgent::GlobalUndo);
  // Comes before Build, because ZolExtAnnotManipAgent::Build joins an outer observable only if it
  // already has one.
  agent->SetHandleObservable(observable);
  agent->Build();
  return agent;
}
