#pragma once
#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolStateCommand.h"
#include "ZolSwitchBar.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolDimAgentExt;
class ZolDlgContextualMenu;
class ZolDrwChamferDimPickAgent;
class ZolDrwChamferDimRecognitionAgent;
class ZolDrwContextualMenuAgent;
class ZolDrwToolbarSpy;
class ZolPathElementAgent;

/**
 * Makes the dimension of a chamfer. Where the two lines that bound it are recognised, one click on it is enough; the user can
 * also pick them. The dimension follows the mouse until a click in free space. Its bars and its menu are in _Bars.
 */
class ZolChamferDimCmdAdapter : public ZolStateCommand {
  ZOL_CLASS(ZolChamferDimCmdAdapter);
  ZOL_CATALOG(ZolChamferDimCmdAdapter, ZolStateCommand);

public:
  ZolChamferDimCmdAdapter();
  ~ZolChamferDimCmdAdapter() override;

  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* query) override;

protected:
  void HideWork() override;
  void ShowWork() override;

  /** Where the choices of the bars are remembered. */
  virtual ZolString GetRepositoryName() const = 0;

private:
  /** A line of the view, and where it was picked there. */
  struct Pick {
    ZolVar<ZolPathElement> path;
    ZolMathPoint2D point;
  };
  /** Of the chamfer, until then the active one. */
  ZolIView_var GetView() const;
  ZolQelSettingsLocation GetSettingsLocation() const;
  static bool CanBeDimensioned(const ZolPathElement& path);

  // ---- the graph

  void CreateAgents();
  void AddTransitions();
  unsigned char CheckChamfer_2d(void*) { return CheckChamfer(false); }
  unsigned char CheckChamfer_3d(void*) { return CheckChamfer(true); }
  unsigned char CheckBaseElem1(void*);
  unsigned char CheckBaseElem2(void*);
  unsigned char HasDimension(void*) { return _dimension != nullptr; }
  bool CheckChamfer(bool isGenerated);
  bool CheckReference(ZolDrwChamferDimPickAgent& agent, std::initializer_list<const Pick*> others);

  // ---- the steps

  Pick GetPick(const ZolPathElementAgent& agent) const;
  void SetChamfer();
  unsigned char SetReference1(void*);
  unsigned char SetReference2(void*);
  /** In place of the former dimension; when it fails, that one stays. */
  bool CreateChamfDim(const Pick& first, const Pick& second);
  ZolIDrwDimDimension_var MakeDimension(std::vector<const Pick*> picks) const;
  void ReplaceDimension(const ZolIDrwDimDimension_var& dimension);
  bool FollowsMouse(int keys) const;
  void SetLocation();
  void PutInCSO();

  // ---- the bars and the menu

  struct Choice;
  struct Bar;
  static const Bar FormatBar, RepresentationBar;
  void CreateBar(ZolSwitchBar& items, const Bar& bar);
  bool ReadStyleCreation() const;
  /** Not before there is a dimension when styles decide. */
  bool CanChoose() const;
  void RefreshSDOAgents();
  void SaveChoice(const ZolSwitchBar& items, const Bar& bar) const;
  // Both also give the present choice to a new dimension.
  unsigned char Action_Format(void*);
  unsigned char Action_Rep(void*);
  void AddItems(ZolDlgContextualMenu* menu, const ZolSwitchBar& items, const Bar& bar,
                void (ZolChamferDimCmdAdapter::*choose)(ZolCommand*, ZolNotification*, void*));
  /** False when the item was unchecked. */
  static bool TakeItem(ZolSwitchBar& items, const Bar& bar, void* item);
  void Context_ChangeFormatSwitch(ZolCommand*, ZolNotification*, void* item);
  void Context_ChangeRepSwitch(ZolCommand*, ZolNotification*, void* item);

  Pick _chamfer, _reference1, _reference2;
  ZolIDrwDimDimension_var _dimension;

  // Settings
  int _sketcherMode = 1;  // the dimension follows the mouse, else only with Control
  int _snapsBetweenSymbols = 1, _snapsOnGrid = 0;
  int _detectsChamfers = 1;

  ZolDialogState* _beforeFirstLine[2] = {};
  ZolOwned<ZolDrwChamferDimPickAgent> _chamferAgent, _reference1Agent, _reference2Agent;
  ZolOwned<ZolDrwChamferDimRecognitionAgent> _recognitionAgent;
  ZolOwned<ZolAgentSet> _firstSelection;
  ZolOwned<Zol2DPointIndication> _moveIndication, _endIndication;
  ZolOwned<ZolPathElementAgent> _dimensionAgent;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
  ZolSwitchBar _formatBar, _representationBar;
  ZolOwned<ZolDimAgentExt> _manipulator;
  ZolVar<ZolDrwToolbarSpy> _toolbar;
};

/** The command in a drawing. */
class ZolDrwChamferDimCmd : public ZolChamferDimCmdAdapter {
  ZOL_CLASS(ZolDrwChamferDimCmd);

protected:
  ZolString GetRepositoryName() const override { return "DraftingOptions"; }
};
