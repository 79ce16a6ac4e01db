#pragma once
#include "ZolDlgDialog.h"
#include "ZolList.h"
#include "ZolQelViewDefinition.h"

class ZolDialogAgent;
class ZolDlgToolsOptionsFrame1;
class ZolQelGVSFrm;
class ZolQelViewNameFrm;
class ZolQelViewOrientationFrm;
class ZolQelViewpointFrm;
class ZolQelViewSupportFrm;

/**
 * Shows the definition of one or several layout views, and tells the agents of a command what the user changes. What its
 * type leaves out answers E_UNEXPECTED. Setters fire no agent.
 */
class ZolQelViewCreationDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolQelViewCreationDlg);
  ZOL_CATALOG(ZolQelViewCreationDlg, ZolDlgDialog);

public:
  /** The bits of its type. */
  enum Type : int {
    NewView = 0x1,
    Edition = 0x2,  // without name group
    InLayout = 0x4,
    ByRatio = 0x8,
    ByViewpoint = 0x10,  // in place of support and orientation
    WithStyles = 0x20,   // alone: nothing but the styles
    WithInheritedScale = 0x40
  };

  ZolQelViewCreationDlg(ZolDialog* parent, const ZolString& name);

  /** Before Build. */
  void SetDialogType(int type) { _type = type; }
  void Build();

  // ---- agents, each valued whenever the user changes something

  HRESULT AcceptOnViewNameEdition(ZolDialogAgent* agent);
  HRESULT AcceptOnViewTypeChange(ZolDialogAgent* agent);
  /** Also after a refused scale, when the last valid one is shown again. */
  HRESULT AcceptOnViewScaleEdition(ZolDialogAgent* agent);
  HRESULT AcceptOnViewScaleInherit(ZolDialogAgent* agent);
  HRESULT AcceptOnSupportTypeChange(ZolDialogAgent* agent);
  /** Also before the agent of the associativity. */
  HRESULT AcceptOnSupportNameSelect(ZolDialogAgent* agent);
  HRESULT AcceptOnAssociativityModeChange(ZolDialogAgent* agent);
  HRESULT AcceptOnInvertNormalChange(ZolDialogAgent* agent);
  HRESULT AcceptOnOrientationTypeChange(ZolDialogAgent* agent);
  /** Also before the agent of the orientation type, when the new type needs a reference. */
  HRESULT AcceptOnOrientationNameSelect(ZolDialogAgent* agent);
  HRESULT AcceptOnOrientationAngleEdition(ZolDialogAgent* agent);
  HRESULT AcceptOnViewpointRefSelect(ZolDialogAgent* agent);
  HRESULT AcceptOnViewpointPointSelect(ZolDialogAgent* agent);
  HRESULT AcceptOnGVSChange(ZolDialogAgent* agent);
  HRESULT AcceptOnPushOKButton(ZolDialogAgent* agent);
  /** Also when the window is closed. */
  HRESULT AcceptOnPushCancelButton(ZolDialogAgent* agent);

  // ---- name, kind and scale

  HRESULT GetViewName(ZolUnicodeString& name);
  HRESULT SetViewName(const ZolUnicodeString& name);
  HRESULT GetViewType(ZolQelViewType& type);
  HRESULT SetViewType(ZolQelViewType type);
  HRESULT SetViewTypeSensitivity(unsigned code);
  HRESULT GetViewScale(double& scale);
  HRESULT SetViewScale(double scale);
  /** What the user types lies between them. */
  HRESULT SetMinMaxScale(double min, double max);
  bool GetViewScaleInherit();
  HRESULT SetViewScaleInherit(bool inherited);

  // ---- support

  HRESULT GetSupportType(ZolQelSupportType& type);
  HRESULT SetSupportType(ZolQelSupportType type);
  HRESULT SetSupportTypeSensitivity(unsigned code);
  HRESULT SetSupportSensitivity(unsigned code);
  HRESULT SetSupportName(const ZolUnicodeString& name, bool isNotPlanar);
  /** S_FALSE: it shows a name. */
  HRESULT IsSupportNameEmpty();
  HRESULT GetSupportInvertNormal(ZolQelInvertMode& mode);
  HRESULT SetSupportInvertNormal(ZolQelInvertMode mode);
  HRESULT GetSupportInvertNormalSensitivity(unsigned& code);
  HRESULT SetSupportInvertNormalSensitivity(unsigned code);
  HRESULT GetAssociativityMode(ZolQelAssociativityMode& mode);
  /** Associative: a name must follow before the user can press OK. */
  HRESULT SetAssociativityMode(ZolQelAssociativityMode mode);
  HRESULT SetAssociativityModeSensitivity(unsigned code);

  // ---- orientation

  HRESULT GetOrientationType(ZolQelOrientationType& type);
  /** By a reference: a name must follow before the user can press OK. */
  HRESULT SetOrientationType(ZolQelOrientationType type);
  HRESULT SetOrientationName(const ZolUnicodeString& name);
  /** S_FALSE: it shows a name. */
  HRESULT IsOrientationNameEmptyOrDisabled();
  /** Degrees. */
  HRESULT GetOrientationAngle(double& angle);
  HRESULT SetOrientationAngle(double angle);
  HRESULT SetOrientationAngleSensitivity(unsigned code);
  HRESULT SetOrientationFrmSensitivity(unsigned code);

  // ---- viewpoint and style

  HRESULT SetViewpointRefName(const ZolUnicodeString& name);
  HRESULT SetViewpointPointName(const ZolUnicodeString& name);
  HRESULT GetGVS(ZolUnicodeString& id);
  /** S_FALSE: it is not in the list. */
  HRESULT SetGVS(const ZolUnicodeString& id);
  HRESULT SetListOfGVS(const ZolListValZolUnicodeString& ids, const ZolListValZolUnicodeString& names);

  // ---- focus

  HRESULT SetFocusOnViewName();
  HRESULT SetFocusOnViewScale();
  HRESULT SetFocusOnViewType();
  HRESULT SetFocusOnSupportType();
  HRESULT SetFocusOnAssociativityMode();
  HRESULT SetFocusOnSupportInvertNormal();
  HRESULT SetFocusOnOrientationType();
  HRESULT SetFocusOnOrientationAngle();
  /** On: the selector's line is selected too; off: only that ends. */
  HRESULT SetFocusOnSupportName(bool on);
  HRESULT SetFocusOnOrientationName(bool on);
  /** On: fires the agent of the selector. */
  HRESULT SetFocusOnViewpointRefName(bool on);
  HRESULT SetFocusOnViewpointPointName(bool on);

private:
  /** Titled, and below what stands there. */
  ZolDlgToolsOptionsFrame1* AddGroup(const char* name, int style);
  void Stack(ZolDialog* child);

  int _type = Edition;
  ZolQelViewNameFrm* _name = nullptr;
  ZolQelViewSupportFrm* _support = nullptr;
  ZolDlgToolsOptionsFrame1* _orientationGroup = nullptr;
  ZolQelViewOrientationFrm* _orientation = nullptr;
  ZolQelViewpointFrm* _viewpoint = nullptr;
  ZolQelGVSFrm* _style = nullptr;
};
