#pragma once
#include "Zol2DBaseCmd.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolDftRoughDialog;

/**
 * Creates a roughness symbol where the user clicks, on an element or in free space, and opens the dialog that fills it in. An
 * existing symbol is edited in the same dialog. The drawing shows each change at once; Cancel takes all of it back.
 */
class Zol2DBaseRoughCmd : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseRoughCmd);
  ZOL_CATALOG(Zol2DBaseRoughCmd, ZolStateCommand);

public:
  explicit Zol2DBaseRoughCmd(ZolPathElement* path = nullptr);
  ~Zol2DBaseRoughCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("RoughnessSymbol"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override;
  void RefillPanel() override;
  void HideWork() override;
  void ShowWork() override;

private:
  bool CreateDialog();
  void AddCreationTransitions();

  unsigned char Condition_CheckSelection(void*);
  unsigned char Action_CreateRoughness(void*);
  ZolISpecObject_var CreateRoughness(const ZolMathPoint2D& point);
  void TurnAwayFromMaterial(const ZolBaseUnknown_var& symbol, const ZolMathPoint2D& point);
  HRESULT ApplyToolbarProperties(const ZolISpecObject_var& symbol);

  unsigned char Action_OpenDialog(void*) { return OpenDialog(_edition); }
  bool OpenDialog(int mode);
  unsigned char Action_CloseDialog(void*);
  unsigned char Action_EndEdition(void*);
  void OnTextInput(const char* event, void* publisher, ZolNotification*, void* data, int id);

  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolAgentSet> _selectionSet;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  ZolOwned<ZolDftRoughDialog> _dialog;
  ZolDialogState* _textState = nullptr;
};
