/*
 * Supplies the datum target's share of the text command run by the base class: a panel that
 * depends on the drafting standard, the next free label and the new symbol. The panel comes first
 * and takes its standard and style from the current context. Label and symbol follow when the
 * leader's end has been given, and the symbol is handed back through _annotation.
 */
#include "Zol2DBaseDatumTargetCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDrawing.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolIView.h"
#include "ZolQelBaseTextToolbox.h"
#include "ZolQelDatumTargetVID.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(Zol2DBaseDatumTargetCmd, Implementation, Zol2DBaseTextCmdExt, "ZolNull");
ZOL_FACTORY(Zol2DBaseDatumTargetCmd);

Zol2DBaseDatumTargetCmd::Zol2DBaseDatumTargetCmd(ZolPathElement* path)
    : Zol2DBaseTextCmdExt(ClassName(), path)
{}

HRESULT Zol2DBaseDatumTargetCmd::InitDialogWindow()
{
  ZolIDftElementWithStandard_var element = _annotation;
  // An edited symbol brings its own standard. In creation there is no symbol yet, so the active
  // view is asked instead.
  if (!_annotation) element = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZolIDftStandard* found = nullptr;
  element->GetStandard(&found);
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_HANDLER(standard, return E_UNEXPECTED);
  // The conditions are tested before the panel is allocated, so none of these early returns leaves
  // a panel behind.
  ZOL_CHECK_TRUE(!_panel, return E_UNEXPECTED);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);

  auto* const panel =
      new ZolQelDatumTargetVID(_annotation ? "DatumTargetModification" : "DatumTargetCreation", standard);
  ZolUnicodeString standardName, styleName;
  toolbar->GetCurrentStyle(standardName, styleName);
  // The style is given before BuildPanel, because that call builds the widgets.
  panel->SetCurrentStyle(standardName, styleName);
  return BuildPanel(panel);
}

ZolUnicodeString Zol2DBaseDatumTargetCmd::GetLabel()
{
  const ZolIQesViewsOfComponent_var scope =
      ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  ZOL_CHECK_TRUE(!!scope, return "");
  ZolUnicodeString label;
  // A failed search gives the same empty label as a missing drawing, whatever the call had written
  // into label.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelBaseTextToolbox::GetNextDatumTargetLabel(scope, nullptr, label)), return "");
  return label;
}

HRESULT Zol2DBaseDatumTargetCmd::CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label)
{
  const ZolIAnnFactory_var factory = GetElemFromPathToFact(ZolIAnnFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  ZolBaseUnknown_var made;
  ZOL_CHECK_TRUE(SUCCEEDED(factory->CreateDatumTarget(point, point, made)), return E_UNEXPECTED);
  const ZolIDftDatumTarget_var target = made;
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  // The label goes into the lower text of the target, unlike a datum feature, which has a label of
  // its own.
  target->SetLowerText(label);
  _annotation = target;
  return S_OK;
}
