/*
 * Shows and takes the type of orientation of a view, the reference that some types need, and an
 * angle. The type decides whether a reference is wanted, and a warning label stands beside the
 * selector that shows its name. The dialog hands over one agent each for the type, the reference
 * and the angle.
 */
#pragma once
#include "ZolQelViewDefinition.h"
#include "ZolViewDefinitionFrame.h"

class ZolDlgLabel;
class ZolDlgSpinner;

/** How a view lies on its support. */
class ZolQelViewOrientationFrm : public ZolViewDefinitionFrame {
  ZOL_CLASS(ZolQelViewOrientationFrm);
  ZOL_CATALOG(ZolQelViewOrientationFrm, ZolDlgFrame);

public:
  ZolQelViewOrientationFrm(ZolDialog* parent, const ZolString& name);

  HRESULT AcceptOnTypeChange(ZolDialogAgent* agent) { return Keep(_typeAgent, agent); }
  HRESULT AcceptOnNameSelect(ZolDialogAgent* agent) { return Keep(_nameAgent, agent); }
  HRESULT AcceptOnAngleEdition(ZolDialogAgent* agent) { return Keep(_angleAgent, agent); }

  HRESULT GetOrientationType(ZolQelOrientationType& type);
  HRESULT SetOrientationType(ZolQelOrientationType type);
  HRESULT SetOrientationName(const ZolUnicodeString& name);
  /* Has no out parameter: the HRESULT itself is the answer, so the caller has to look at the exact
     code. */
  HRESULT IsNameEmptyOrDisabled();
  HRESULT GetAngle(double& angle);
  HRESULT SetAngle(double angle);
  HRESULT SetAngleSensitivity(unsigned code);

  HRESULT SetFocusOnOrientationType();
  HRESULT SetFocusOnAngle();
  HRESULT SetFocusOnOrientationName(bool on) { return SelectName(_selector, on); }

private:
  void BuildAngle();
  void OnTypeSelected(ZolCommand*, ZolNotification*, void*);
  /* Only while this holds can a missing reference stop the user. */
  bool NeedsReference() const;
  /** Whether the selector shows it in place of a reference. */
  bool IsNoName(const ZolUnicodeString& name) const;
  /** The user cannot go on while a reference is missing. */
  HRESULT ShowState(const ZolUnicodeString& name);
  void SetReferenceSensitivity(unsigned code);

  ZolDlgLabel* _warning;
  ZolDlgLabel* _referenceLabel;
  ZolDlgCombo* _typeCombo;
  ZolDlgSpinner* _angleSpinner;
  ZolDlgSelectorList* _selector;
  Agent _typeAgent, _nameAgent, _angleAgent;
};
