/*
 * Shows and takes the name, type and scale of a view, with two editors for the one scale. The
 * dialog hands over an agent for each kind of event and works with the values through the getters
 * and setters. The last valid scale and its bounds are held apart from the text in the editors.
 */
#pragma once
#include "ZolQelViewDefinition.h"
#include "ZolViewDefinitionFrame.h"

class ZolDlgCheckButton;
class ZolDlgEditor;

/** Name, kind and scale of a view. */
class ZolQelViewNameFrm : public ZolViewDefinitionFrame {
  ZOL_CLASS(ZolQelViewNameFrm);
  ZOL_CATALOG(ZolQelViewNameFrm, ZolDlgFrame);

public:
  /** The type is that of the dialog. */
  ZolQelViewNameFrm(ZolDialog* parent, const ZolString& name, int type);

  HRESULT AcceptOnNameEdition(ZolDialogAgent* agent) { return Keep(_nameAgent, agent); }
  HRESULT AcceptOnTypeChange(ZolDialogAgent* agent) { return Keep(_typeAgent, agent); }
  HRESULT AcceptOnScaleEdition(ZolDialogAgent* agent) { return Keep(_scaleAgent, agent); }
  HRESULT AcceptOnScaleInherit(ZolDialogAgent* agent) { return Keep(_inheritAgent, agent); }

  HRESULT GetViewName(ZolUnicodeString& name);
  HRESULT SetViewName(const ZolUnicodeString& name);
  HRESULT GetViewType(ZolQelViewType& type);
  HRESULT SetViewType(ZolQelViewType type);
  HRESULT SetViewTypeSensitivity(unsigned code);
  HRESULT GetViewScale(double& scale);
  HRESULT SetViewScale(double scale);
  HRESULT SetMinMaxScale(double min, double max);
  // Gives the answer itself and not an HRESULT: SUCCEEDED would hold for both false and true.
  bool GetViewScaleInherit();
  HRESULT SetViewScaleInherit(bool inherited);

  HRESULT SetFocusOnViewName();
  HRESULT SetFocusOnViewScale();
  HRESULT SetFocusOnViewType();

private:
  void BuildScale();
  void OnRatioModified(ZolCommand*, ZolNotification*, void*);
  void OnInheritToggled(ZolCommand*, ZolNotification*, void*);
  bool IsValidScale(double scale) const;
  void TellValidScales();

  int _type;
  double _scale = 1;  // the last valid one
  // The bounds at first, from 1:100000 to 10000:1.
  double _minScale = 1e-05;
  double _maxScale = 10000;
  ZolDlgEditor* _nameEditor;
  ZolDlgCombo* _typeCombo;
  ZolDlgEditor* _ratioEditor;
  ZolDlgEditor* _scaleEditor;
  // Null until it is made, so it can be tested; the other widget pointers have no default and must
  // be set by the constructor.
  ZolDlgCheckButton* _inheritCheck = nullptr;
  Agent _nameAgent, _typeAgent, _scaleAgent, _inheritAgent;
};
