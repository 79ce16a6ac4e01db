#pragma once
#include "ZolAcquisitionFilter.h"
#include "ZolAgentSet.h"
#include "ZolAssModes.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolSO.h"
#include "ZolStateCommand.h"
#include "ZolTableAcquisition.h"

class Zol2DBasePathElementAgent;
class Zol2DPointIndication;
class ZolAcquisitionAgent;
class ZolQozCoordConverter;

/**
 * Acquires where new tables go: at a free point, on a line, on another table, in another container. A command has it as an
 * agent, and reads the acquisitions when it is valued. They add up until they are reset; all lists have one entry for each.
 *
 * The context of the view makes it, with a class that knows the elements there.
 */
class ZolQelTablePositionAgent : public ZolStateCommand {
  ZOL_CLASS(ZolQelTablePositionAgent);
  ZOL_CATALOG(ZolQelTablePositionAgent, ZolStateCommand);

public:
  enum Style : unsigned {
    TakesSeveralElements = 0x1,
    TakesTables = 0x2,
    TakesLines = 0x4,
    TakesOthers = 0x8,  // elements that the derived class chooses, in place of lines
    TakesContainers = 0x10,
    TakesSelected = 0x20,  // what is selected when the command starts
    TakesSelectedButTables = 0x40,
    PrevaluatesOthers = 0x80  // tells the command what lies under the cursor
  };
  ~ZolQelTablePositionAgent() override;
  void BuildGraph() override;

  // Before the agent waits for the first time

  /** Beside what the agent refuses by itself. */
  void SetFilter(ZolAcquisitionFilter* filter) { _filter = filter; }
  HRESULT SetIndicationAllowedFlag(unsigned char allowed)
  {
    return _isIndicationAllowed = allowed != 0, S_OK;
  }
  /** The tables go into this view, whatever is picked. */
  HRESULT SetPathOfView(ZolPathElement* view);

  void SetAssocRefType(ZolDuiAssocRefType type);
  ZolDuiAssocRefType GetAssocRefType() const { return _assocRefType; }

  // The acquisitions

  const std::vector<ZolTableAcquisition>& GetAcquisitions() const { return _acquisitions; }
  /** The picked elements; a free point has none. Not referenced. */
  ZolSO* GetListOfTargetValues() const { return _targets; }
  /** Points in the container that will get the table. */
  HRESULT GetListOfPositionPoint(ZolListValZolMathPoint2D& points) const;
  HRESULT GetListOfExtremityPoint(ZolListValZolMathPoint2D& points) const;
  /** Each a TableConstraintType. */
  HRESULT GetListOfConstraintType(ZolRawCollint& types) const;
  HRESULT GetListOfConstraintLength(ZolRawColldouble& lengths) const;
  /** Each a TablePreOrientationMode. */
  HRESULT GetListOfPreOrientationMode(ZolRawCollint& modes) const;
  HRESULT GetListOfAssociativityInfos(ZolListValZolBaseUnknown_var& infos) const;
  /** Appends the anchor that a table gets in place of its own one; 0: it keeps it. */
  HRESULT GetListOfAnchorPoint(int anchor, ZolRawCollint& anchors) const;
  /** The keys at the last one. */
  int GetModifier() const { return _modifier; }
  int IsShiftPressed() const { return _isShiftPressed; }
  /** The first picked element; null without one. Not referenced. */
  ZolPathElement* GetPathOfReference() const;
  ZolPathElement GetPathOfTableCreationContainer() const;

  /** Counted from 0. */
  HRESULT RemoveTargetElement(int index);
  HRESULT ResetAgentValues();

  // What the derived class knows

  /** Of the container whose factory makes a table for this target. */
  virtual HRESULT GetFactoryPathOfTarget(ZolPathElement* target, ZolPathElement& factory) = 0;
  /** What a table for this target follows. */
  virtual HRESULT GetTargetElement(ZolPathElement* target, ZolBaseUnknown_var& element) = 0;

protected:
  ZolQelTablePositionAgent(const ZolString& name, unsigned int style);

  virtual Zol2DBasePathElementAgent* CreateOtherSelectionAgent() = 0;
  /** Where the agent has picked the element, in the coordinates of the element's annotation factory. */
  virtual HRESULT ComputeSelectedPoint(Zol2DBasePathElementAgent* agent, ZolPathElement* path,
                                       ZolMathPoint2D& point) = 0;

private:
  typedef ZolTableAcquisition Acquisition;
  typedef bool (ZolQelTablePositionAgent::*Compute)(Zol2DBasePathElementAgent* agent, int i,
                                                    ZolPathElement* path, Acquisition& acquisition);

  template <class List, class Value>
  HRESULT CopyTo(List& list, Value Acquisition::*value) const;

  // The graph
  std::uint64_t GetPickBehavior() const;
  Zol2DBasePathElementAgent* MakeAgent(const char* name, unsigned draftingBehavior, const char* elementType);
  /** By the filter of the command. */
  ZolAcquisitionFilter* Narrow(ZolAcquisitionFilter* filter);
  void AddAgent(Zol2DBasePathElementAgent* agent, ZolAcquisitionFilter* filter, bool takesSelected);
  void AddTransitions(ZolDialogState* state);
  /** One click may value several agents, but is one acquisition. */
  void WaitForNext();

  unsigned char Filter_Line(ZolDialogAgent* agent, void*);
  unsigned char Filter_Other(ZolDialogAgent* agent, void*);
  unsigned char Filter_Table(ZolDialogAgent* agent, void*);
  unsigned char Filter_AnnotCont(ZolDialogAgent* agent, void*);
  /** Takes the refused ones of several elements out; whether any is left. */
  template <class Refuses>
  bool Sift(ZolDialogAgent* agent, Refuses refuses);

  unsigned char Condition_IsViewEditable(void*);
  unsigned char Condition_IsIndicationAllowed(void*);
  unsigned char Condition_PrevaluatedForOther(void*);
  unsigned char Action_StoreConstraintAndPreOrientationFromTable(void*);
  unsigned char Action_StoreConstraintAndPreOrientationFromLine(void*);
  unsigned char Action_StoreConstraintAndPreOrientationFromAnnotCont(void*);
  unsigned char Action_StoreConstraintAndPreOrientationFromIndication(void*);

  // What an acquisition tells
  void BeginAcquisition(const ZolAcquisitionAgent* agent);
  /** Whether there are new ones. */
  bool StoreTargets(Zol2DBasePathElementAgent* agent, Compute compute, bool highlights);
  bool ComputeFromTable(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                        Acquisition& acquisition);
  bool ComputeFromOther(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                        Acquisition& acquisition);
  bool ComputeFromContainer(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path,
                            Acquisition& acquisition);
  /** On the sheet. */
  bool GetSelectedPoint(Zol2DBasePathElementAgent* agent, int i, ZolPathElement* path, ZolMathPoint2D& point);
  /** To the container that gets the table. */
  ZolQozCoordConverter GetTargetConverter(Zol2DBasePathElementAgent* agent, int i) const;
  /** From the view in which the user works. */
  void PutIntoContainer(Zol2DBasePathElementAgent* agent, int i, Acquisition& acquisition) const;
  ZolPathElement GetViewOfPoint() const;
  ZolPathElement GetWorkingView() const;

  const unsigned _style;
  ZolOwned<Zol2DBasePathElementAgent> _lineOrOtherAgent, _tableAgent, _containerAgent;
  ZolOwned<Zol2DPointIndication> _indication;
  ZolOwned<ZolAgentSet> _agents;
  ZolVar<ZolAcquisitionFilter> _filter;
  ZolVar<ZolPathElement> _viewPath;

  ZolVar<ZolSO> _targets;  // null: the style contradicts itself
  std::vector<Acquisition> _acquisitions;
  bool _isProvisional = false;  // the last one is of what merely lies under the cursor
  ZolDuiAssocRefType _assocRefType{};
  bool _isIndicationAllowed = false, _isShiftPressed = false;
  int _modifier = 0;
};
