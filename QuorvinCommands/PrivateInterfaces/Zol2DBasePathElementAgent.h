#pragma once
#include "ZolAssModes.h"
#include "ZolPathElementAgent.h"

ZOL_FORWARD(ZolIQozView);

enum ZolQelSettingsLocation : int;

/**
 * Picks elements for the commands that draft: refuses what the command cannot use and shows by the cursor why, and tells
 * where an annotation on the picked element belongs and how it can hang there. Derived classes know the view and the
 * annotation factory of a pick. Selected elements are counted from 0.
 */
class Zol2DBasePathElementAgent : public ZolPathElementAgent {
  ZOL_CLASS(Zol2DBasePathElementAgent);

public:
  /** What the agent refuses and does beside its picks. */
  enum QelBehavior : unsigned {
    TakesLockedViews = 0x1,
    OnlyInRepContext = 0x8,
    OnlyInCurrentAssembly = 0x10,
    OnlyInFavoriteContext = 0x20,
    OnlyBelowActiveRoot = 0x40,     // of what lies in none of the three contexts above
    FollowsAssemblySetting = 0x80,  // resolved into one of the two above whenever the flags are set
    OnlyOutsideRepContext = 0x100,
    LoadsVisualization = 0x200,
    LoadsGeometry = 0x400,  // wins over the one above
    RefusesSpecTree = 0x800,
    OnlyInCurrentView = 0x1000,
    RefusesViews = 0x2000,
    KeepsEngineBehavior = 0x4000,
    TakesHotPoints = 0x8000,
    CutsAtOccurrence = 0x10000
  };
  /** What the cursor tells; the command sets one of the filters, a pick that is being judged the other two. */
  enum CursorType : unsigned {
    CanBeLoaded = 0x1,
    FilterAdd = 0x2,
    FilterRemove = 0x4,
    InLockedView = 0x8,
    PLMFilterAdd = 0x10,
    PLMFilterRemove = 0x20,
    PLMFilterSelect = 0x40
  };

  ~Zol2DBasePathElementAgent() override;

  // Settings

  unsigned int GetQelEngBehavior() const { return _qelBehavior; }
  void SetQelEngBehavior(unsigned int flags);
  /** On whose behalf annotations are attached. */
  ZolDuiAssocRefType GetAssocRefType() const { return _assocRefType; }
  void SetAssocRefType(ZolDuiAssocRefType type) { _assocRefType = type; }
  /** Annotations hang on the points that elements offer to this type of reference. */
  void TakeHotPoints(ZolDuiAssocRefType type)
  {
    SetQelEngBehavior(_qelBehavior | TakesHotPoints);
    SetAssocRefType(type);
  }
  void SetCursorType(unsigned int type) { _cursorType = type; }
  void SetBehavior(std::uint64_t behavior) override;

  // Selected elements

  virtual int GetNbElementInSO();
  /** Not referenced; the agent's value for an index outside the list. */
  ZolPathElement* GetPathElementFromIndex(int i);
  virtual HRESULT RemovePathElementFromIndex(int i);
  virtual HRESULT GetSelectedFeature(const GUID& iid, ZolBaseUnknown_var& feature, int i);
  virtual HRESULT GetSelectedFeature(const GUID& iid, void** feature, int i);
  virtual HRESULT GetSelection(ZolBaseUnknown_var& selection, int i);
  virtual HRESULT GetSelection(ZolBaseUnknown** selection, int i);
  virtual HRESULT GetSelectionView(ZolIQozView_var& view, int i);
  virtual HRESULT GetSelectionView(ZolIQozView** view, int i);

  // The annotation factory of a selected element, asked for as ZolIQozView or ZolIAnnBaseFactory

  virtual HRESULT GetAssociatedFactory(const GUID& iid, void** factory, int i);
  /** The path must come in empty. */
  virtual HRESULT GetAssociatedFactoryPath(const GUID& iid, ZolPathElement& path, int i);
  virtual HRESULT GetAssociatedFactoryPath(const GUID& iid, ZolPathElement** path, int i);

  // Points

  /** The last indicated one, on the sheet. */
  virtual ZolMathPoint2D GetMousePoint() { return _mousePoint; }
  /** Where the element was picked, in the coordinates of its annotation factory; S_FALSE when it was not picked by
   * place. */
  HRESULT GetIndicationInViewOfSelection(ZolMathPoint2D& point, int i);
  HRESULT GetIndicationInViewOfFeature(ZolMathPoint2D& point, int i);

  // Association

  /** How an annotation hangs on the selected element; S_OK without infos when it just does. The pointer must come in
   * null; what it gets belongs to the caller. */
  virtual HRESULT GetAssociativityInfos(ZolBaseUnknown*& infos, int i);
  /** The same, or null. */
  ZolBaseUnknown_var GetAssociationInfos(int i = 0);
  virtual HRESULT GetProjectModFromSel(ZolAssProjectingMode& mode, int i);

  // Acquisition

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  ZolPathElement* PrecheckPath(ZolPathElement* path) override;
  void OverlookLocks(bool on) override { _overlooksLocks = on; }
  /** Whether the command may work where the element lies. Not referenced; null refuses the pick. */
  virtual ZolPathElement* AfterPrecheckPath(ZolPathElement* path);

protected:
  Zol2DBasePathElementAgent(const ZolString& name, unsigned int qelBehavior, const char* elementType,
                            std::uint64_t behavior, ZolQelSettingsLocation settingsLocation);

  virtual HRESULT GetIndicationInViewOfSelection(ZolPathElement* path, ZolMathPoint2D& point);
  virtual HRESULT GetIndicationInViewOfFeature(ZolPathElement* path, ZolMathPoint2D& point);
  virtual HRESULT RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view) = 0;
  /** A new path. */
  virtual HRESULT RetrieveAssociatedFactoryPath(ZolPathElement* path, ZolPathElement** factoryPath) = 0;
  virtual HRESULT ConvertFromViewToRoot(const ZolMathPoint2D& inView, ZolPathElement* view,
                                        ZolMathPoint& inRoot);

  unsigned char IsElementInContext(ZolPathElement* path, const ZolBaseUnknown_var& root);

  // The steps of the precheck. Null refuses the pick; only the last one answers a new path.
  ZolPathElement* PrecheckPathForLockView(ZolPathElement* path);
  ZolPathElement* PrecheckPathForFoldingLine(ZolPathElement* path);
  ZolPathElement* PrecheckPathForVisuMode(ZolPathElement* path);
  ZolPathElement* PrecheckPathForSpecTree(ZolPathElement* path);
  ZolPathElement* PrecheckPathActiveView(ZolPathElement* path);
  ZolPathElement* PrecheckPathSelView(ZolPathElement* path);
  ZolPathElement* PrecheckPathRemoveRFLPnodes(ZolPathElement* path);

  ZolQelSettingsLocation _settingsLocation;

private:
  friend class ZolE2DBasePathElementAgentVisu;

  void WaitAgain() override;
  /** Whether a point in the view is near enough to a hot point there to mean it. */
  unsigned char IsHotPointDetected(const ZolMathPoint2D& indicated, const ZolMathPoint2D& hotPoint,
                                   ZolPathElement* view);
  /** Null when the pick has none. */
  ZolVar<ZolPathElement> GetFactoryPath(ZolPathElement* path);
  /** The same down to what holds the picked element: a label lies in its view, but what it holds has other coordinates. */
  ZolVar<ZolPathElement> GetHolderPath(ZolPathElement* path);
  void ShowCursors();
  /** Of the 3D representations that are picked; 0 when it does not matter. */
  int GetLoadMode() const;
  /** True when something had to be loaded. */
  bool LoadSelection();

  ZolMathPoint2D _mousePoint;
  bool _isTreePick = false;
  bool _overlooksLocks = false;
  std::vector<unsigned> _cursors;
  unsigned _cursorType = 0;
  unsigned _qelBehavior = 0;
  ZolDuiAssocRefType _assocRefType = ZolDuiAssocRefType(1);
};
