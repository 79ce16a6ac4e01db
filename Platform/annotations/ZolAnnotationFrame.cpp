/*
 * Answers what kind of frame an annotation has and how large it is: the type comes from the
 * annotation itself, the description from one size shared by all frames.
 */
#include "ZolAnnotationFrame.h"

#include "ZolAnnotationObject.h"

ZOL_REGISTER(ZolAnnotationFrame, CodeExtension, ZolIDrwAnnFrame, "ZolAnnotationObject");
ZOL_BOA(ZolIDrwAnnFrame, ZolAnnotationFrame);

ZolDrwFrameDescription ZolAnnotationFrame::s_ownSize;

HRESULT ZolAnnotationFrame::GetType(int& type)
{
  auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(this);
  return annotation ? annotation->GetFrameType(type) : E_UNEXPECTED;
}

HRESULT ZolAnnotationFrame::GetDescription(ZolDrwFrameDescription& description)
{
  description = s_ownSize;
  return S_OK;
}
