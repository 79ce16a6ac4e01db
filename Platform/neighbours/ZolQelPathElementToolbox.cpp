#include "ZolQelPathElementToolbox.h"

#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolILinkableObject.h"
#include "ZolIQozPosition2D.h"
#include "ZolNeighboursDriver.h"
#include "ZolObjectDescriptor.h"
#include "ZolPlmComponent.h"

static HRESULT AnswerYesOrNo(ZolFrmEditor* editor, ZolPathElement* path, bool answer)
{
  ZOL_CHECK_PTR(editor && path, return E_UNEXPECTED);
  return answer ? S_OK : S_FALSE;
}

HRESULT ZolQelPathElementToolbox::IsElementInRepContext(ZolFrmEditor* editor, ZolPathElement* path)
{
  ZolBaseUnknown* const active = editor ? editor->GetUIActiveObject().GetLeafElement() : nullptr;
  return AnswerYesOrNo(editor, path, active && path && path->FindElement(active));
}

HRESULT ZolQelPathElementToolbox::IsElementInCurrentAssemblyContext(ZolFrmEditor* editor,
                                                                    ZolPathElement* path)
{
  return AnswerYesOrNo(editor, path, ZolNeighboursDriver::IsInAssemblyContext());
}

HRESULT ZolQelPathElementToolbox::IsElementInFavoriteContext(ZolFrmEditor* editor, ZolPathElement* path)
{
  return AnswerYesOrNo(editor, path, ZolNeighboursDriver::IsInFavoriteContext());
}

HRESULT ZolQelPathElementToolbox::ComputeScaleFromPathElement(const ZolPathElement* path, double& scale)
{
  double angle;
  return ComputeAngleAndScaleFromPathElement(path, angle, scale);
}

HRESULT ZolQelPathElementToolbox::ComputeAngleFromPathElement(const ZolPathElement* path, double& angle)
{
  double scale;
  return ComputeAngleAndScaleFromPathElement(path, angle, scale);
}

HRESULT ZolQelPathElementToolbox::ComputeAngleAndScaleFromPathElement(const ZolPathElement* path,
                                                                      double& angle, double& scale)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  int views = 0;
  double sum = 0, product = 1;
  path->InitToTopElement();
  while (ZolBaseUnknown* element = path->NextChildElement()) {
    const ZolIDftViewPositioning_var placed = element;
    const ZolIQozPosition2D_var scaled = element;
    double own;
    if (!placed || !scaled || FAILED(scaled->GetScale(own))) continue;
    sum += placed->GetAngle();
    product *= own;
    ++views;
  }
  if (!views) return E_FAIL;
  angle = sum;
  scale = product;
  return S_OK;
}

HRESULT ZolQelPathElementToolbox::ComputeVODFromPathElement(const ZolPathElement* path,
                                                            PLMIOmbVirtualObjectDescriptor_var& descriptor)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZolBaseUnknown* const leaf = path->GetLeafElement();
  if (!leaf) return E_FAIL;

  const auto made = ZolTake(new ZolObjectDescriptor);
  path->InitToTopElement();
  bool isOccurrence = false;
  while (ZolBaseUnknown* element = path->NextChildElement()) {
    const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(element);
    isOccurrence = component && (component->IsOccurrence() || component->IsRepOccurrence());
    if (!isOccurrence) continue;
    if (ZolPlmComponent* const instance = component->GetInstance())
      made->AddInstance(instance);
    else
      made->SetRoot(component->GetReference());
  }
  if (!isOccurrence) {
    const ZolILinkableObject_var end = leaf;
    if (!end) return E_FAIL;
    made->SetLastElement(end);
  }
  descriptor = made;
  return S_OK;
}

ZolBaseUnknown* ZolQelPathElementToolbox::GetRoot(ZolPathElement& path)
{
  path.InitToTopElement();
  ZolBaseUnknown* const root = path.NextChildElement();
  if (root) root->AddRef();
  return root;
}
