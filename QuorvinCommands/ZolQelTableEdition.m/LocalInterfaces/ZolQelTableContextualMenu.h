#pragma once
#include "ZolCommand.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQelTableSortCmd.h"

class ZolDialog;
class ZolDlgContextualMenu;
class ZolQelTableManipAgent;
ZOL_FORWARD(ZolIAnnImageStreamEditor, ZolIReportTable);

/** What a right click offers on a table under edition. It fills the viewer's menu, and lives as long as that is open. */
class ZolQelTableContextualMenu : public ZolCommand {
  ZOL_CATALOG(ZolQelTableContextualMenu, ZolCommand);

public:
  /** Where the user points: a ZolTablePart, and row and column. */
  ZolQelTableContextualMenu(ZolQelTableManipAgent* agent, ZolPathElement* path, const ZolIDrwTable_var& table,
                            ZolDlgContextualMenu* menu, unsigned int part, const int cell[2]);

private:
  struct Entry;
  static const Entry s_entries[];

  void Add(ZolDialog* menu, std::initializer_list<const char*> names);
  void AddAttributeLink(ZolDialog* menu);
  void AddStretchPicture();
  void AddSorts(unsigned int part, const int cell[2]);
  void AddLinks();

  /** What fills the table, or null. */
  ZolIReportTable_var GetReport() const;
  bool IsOutdated() const;
  /** In place of the one that the agent has started before. */
  void StartSubCommand(ZolCommand* command) const;

  // When entries are offered
  bool Always() const { return true; }
  bool CanReorder() const;
  bool CanExtend() const;
  bool CanInsertColumn() const;
  bool CanInsertRow() const;
  bool CanInsertView() const;
  bool CanDelete() const;
  bool CanMerge() const;
  bool IsOneCellSelected() const;
  bool CanUnmerge() const;
  bool CanCropPicture() const;
  bool CanEditPicture() const;

  void OnChoice(ZolCommand*, ZolNotification*, void* entry);
  void OnAttributeLink(ZolCommand*, ZolNotification*, void*);
  void OnQuickSort(ZolCommand*, ZolNotification*, void* sort);
  void OnMultiCriteriaSort(ZolCommand*, ZolNotification*, void*);
  void OnStretchPicture(ZolCommand*, ZolNotification*, void* item);
  void OnQueryLink(ZolCommand*, ZolNotification*, void*);
  void OnUpdate(ZolCommand*, ZolNotification*, void*);
  void OnIsolate(ZolCommand*, ZolNotification*, void*);
  void OnProperties(ZolCommand*, ZolNotification*, void*);

  std::vector<ZolIAnnImageStreamEditor_var> GetSelectedPictures() const;
  /** Of the only selected cell; null without a picture. */
  ZolVar<ZolPathElement> GetPicturePath() const;
  void VisitSelectedCells(const std::function<void(const ZolBaseUnknown_var& content)>& visit) const;

  ZolQelTableManipAgent* const _agent;  // the father
  const ZolVar<ZolPathElement> _path;
  const ZolIDrwTable_var _table;
  ZolDlgContextualMenu* const _menu;
  ZolTableQuickSort _sorts[2] = {};  // from A to Z and back
};
