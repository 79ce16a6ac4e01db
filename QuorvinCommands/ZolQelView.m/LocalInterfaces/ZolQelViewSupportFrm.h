/*
 * Shows and takes the support of a view, with one check for whether the view follows it and one
 * for whether its normal is inverted. The name of the support and the fact that it is not planar
 * arrive together, and a warning label stands beside the selector. The dialog hands over one agent
 * for each of the four kinds of event.
 */
#pragma once
#include "ZolQelViewDefinition.h"
#include "ZolViewDefinitionFrame.h"

class ZolDlgCheckButton;
class ZolDlgLabel;

/** The support of a view, and whether the view follows it and looks at it from behind. */
class ZolQelViewSupportFrm : public ZolViewDefinitionFrame {
  ZOL_CLASS(ZolQelViewSupportFrm);
  ZOL_CATALOG(ZolQelViewSupportFrm, ZolDlgFrame);

public:
  /* The last argument is not kept in a field, so it counts only while the frame is built. */
  ZolQelViewSupportFrm(ZolDialog* parent, const ZolString& name, bool inLayout);

  HRESULT AcceptOnTypeChange(ZolDialogAgent* agent) { return Keep(_typeAgent, agent); }
  HRESULT AcceptOnNameSelect(ZolDialogAgent* agent) { return Keep(_nameAgent, agent); }
  HRESULT AcceptOnAssociativityModeChange(ZolDialogAgent* agent) { return Keep(_associativityAgent, agent); }
  HRESULT AcceptOnInvertNormalChange(ZolDialogAgent* agent) { return Keep(_invertAgent, agent); }

  HRESULT GetSupportType(ZolQelSupportType& type);
  HRESULT SetSupportType(ZolQelSupportType type);
  HRESULT SetSupportTypeSensitivity(unsigned code);
  HRESULT SetSupportSensitivity(unsigned code);
  HRESULT SetSupportName(const ZolUnicodeString& name, bool isNotPlanar);
  /* The HRESULT itself is the answer, as there is no out parameter. */
  HRESULT IsSupportNameEmpty();
  HRESULT GetInvertNormal(ZolQelInvertMode& mode);
  HRESULT SetInvertNormal(ZolQelInvertMode mode);
  HRESULT GetInvertNormalSensitivity(unsigned& code);
  HRESULT SetInvertNormalSensitivity(unsigned code);
  HRESULT GetAssociativityMode(ZolQelAssociativityMode& mode);
  HRESULT SetAssociativityMode(ZolQelAssociativityMode mode);
  HRESULT SetAssociativityModeSensitivity(unsigned code);

  HRESULT SetFocusOnSupportType();
  HRESULT SetFocusOnAssociativityMode();
  HRESULT SetFocusOnInvertNormal();
  HRESULT SetFocusOnSupportName(bool on) { return SelectName(_selector, on); }

private:
  void OnAssociativityToggled(ZolCommand*, ZolNotification*, void*);
  /** The user cannot go on while a support is missing. */
  HRESULT ShowState(const ZolUnicodeString& name);
  void Warn(const char* message);

  ZolDlgCombo* _typeCombo;
  ZolDlgSelectorList* _selector;
  ZolDlgLabel* _warning;
  ZolDlgCheckButton* _invertCheck;
  ZolDlgCheckButton* _associativityCheck;
  /* Kept beside the name, since a support can be there and have a name and still not be planar. */
  bool _isNotPlanar = false;
  Agent _typeAgent, _nameAgent, _associativityAgent, _invertAgent;
};
