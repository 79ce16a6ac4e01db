#pragma once
#include "ZolIAnnPresentationContainerVisitor.h"
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"
#include "ZolTableStyles.h"

class ZolAnnSplitOptions;
class ZolMathPoint2D;
class ZolPathElement;
class ZolPathElementAgent;
class ZolQelLegendTableCreationPanel;
class ZolQelTablePositionAgent;
class ZolSO;
class ZolVidFraDialog;
class ZolVidFraDialogButtonClickedEventArgs;
ZOL_FORWARD(ZolIDrwTable);

/**
 * Creates a table that lists the labels of what the user chooses, each with its picture, its legend and how often it is there.
 * While he chooses, a panel asks how the table is to look; then he says where it stands. Derived commands say what can be
 * chosen.
 */
class ZolQelLegendTableCreationCmdAdapter : public ZolStateCommand {
  ZOL_CLASS(ZolQelLegendTableCreationCmdAdapter);
  ZOL_CATALOG(ZolQelLegendTableCreationCmdAdapter, ZolDialogAgent);

public:
  enum ObjectType : int { NoContainer = 0, View = 1, Sheet = 2, Document = 3 };

  ZolQelLegendTableCreationCmdAdapter();
  ~ZolQelLegendTableCreationCmdAdapter() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  virtual ObjectType GetObjectType(ZolBaseUnknown_var& object) = 0;
  /** Whether both paths lead to one container. */
  virtual unsigned char IsSameObject(ZolPathElement* a, ZolPathElement* b) = 0;
  /** Judges what the user picks. */
  virtual unsigned char Filter_SelectedContainers(ZolDialogAgent* agent, void* data) = 0;

protected:
  /** Before the visitor is led through what is chosen. */
  virtual void CustomizeVisitor(ZolIAnnPresentationContainerVisitor_var& visitor) {}

private:
  // The graph
  void CreatePanel();
  ZolQelLegendTableCreationPanel* GetPanel() const;
  void CB_OKBtnPress(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs*);
  void CB_CancelBtnPress(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs*);
  void HideWork() override;
  void ShowWork() override;

  // What is chosen
  unsigned char Action_SelectObjects(void*);
  /** NoContainer when they differ, or there are none. */
  ObjectType AllObjectsAreOfSameType(const ZolListValZolBaseUnknown_var& paths);
  /** The container is of the same type as those of the list. */
  bool IsObjectToBeAddedInList(const ZolListValZolBaseUnknown_var& paths, ZolPathElement* path);
  bool RemoveObjectIfPresent(ZolPathElement* path);
  void Highlight(bool on);
  void ShowScope();

  // The table
  unsigned char Action_HideDialog(void*);
  HRESULT UpdateVisitor();
  void ShowNoElementWarning();
  unsigned char Action_CreateLegendTable(void*);
  bool CreateAtPoint(const ZolMathPoint2D& point);
  bool CreateAtTarget(ZolPathElement* target, const ZolMathPoint2D& point);
  bool CreateTable(const ZolPathElement& container, const ZolMathPoint2D& point);
  HRESULT ManageAnchorPointOfCreatedTable();
  HRESULT InvertTable();
  /** S_FALSE when the table is too small for that. */
  HRESULT SplitTable(const ZolAnnSplitOptions& options);
  HRESULT ManageAssociativity(ZolPathElement* target);
  HRESULT ShowPositioningBar(bool isSplit);
  /** The created one, as long as there is but one. */
  ZolIDrwTable_var GetCreatedTable() const;

  // Its layout (ZolQelLegendTableCreationCmdAdapter_Layout.cpp)
  HRESULT BuildLegendTable(const ZolMathPoint2D& point, const ZolPathElement& container,
                           ZolPathElement& tablePath);
  HRESULT AddHeaderRows(const ZolIDrwTable_var& table, const ZolListValZolBaseUnknown_var& views,
                        bool& hasTitle, bool& hasHeader);
  HRESULT OverloadTableLayoutValues(const ZolIDrwTable_var& table, bool hasTitle, bool hasHeader, int views,
                                    bool hasCountPerView, bool hasTotalCount);
  static ZolListValZolUnicodeString GetOrderedListOfVisitedViewNames(
      const ZolListValZolBaseUnknown_var& views);

  ZolListValZolBaseUnknown_var _chosen;  // paths of containers, all of one type
  ZolVar<ZolSO> _created;                // paths: a table, or its pieces
  ZolIAnnPresentationContainerVisitor_var _visitor;
  const ZolTableStyles _styles;
  const ZolUnicodeString _formerStyle;  // the panel makes another one the current one

  ZolDialogState* _selectionState = nullptr;
  ZolOwned<ZolVidFraDialog> _window;
  ZolOwned<ZolPathElementAgent> _containerAgent;
  ZolOwned<ZolQelTablePositionAgent> _positionAgent;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
};
