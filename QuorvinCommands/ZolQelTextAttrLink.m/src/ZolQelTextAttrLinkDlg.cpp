/*
 * Shows the rows of a model in a list with four columns, and turns buttons, row selection and row
 * activation into values of the agents it is given. Build must run before the row agents are set,
 * since it creates the controller that sends their notifications. Viewer size, column widths and
 * column visibility are read from the session preferences in Build and written back by the
 * destructor.
 */
#include "ZolQelTextAttrLinkDlg.h"

#include "Zol2DViewer.h"
#include "ZolDialogAgent.h"
#include "ZolListView.h"
#include "ZolQelAttrRowBase.h"
#include "ZolSettingRepository.h"

static constexpr char DialogName[] = "ZolQelTextAttrLinkDlg";
// Each name serves as column identifier, as the end of the resource key ("Column.Value") and as
// part of the preference keys. Renaming one therefore loses its title and its remembered layout.
static constexpr const char* Columns[] = {"Attribute", "Value", "KnowledgeType", "Origin"};
static constexpr char Repository[] = "DraftingSession";

/** The agent is valued by each of the notifications. */
static HRESULT Accept(ZolDialogAgent* agent, ZolCommand* sender,
                      std::initializer_list<ZolNotificationKind> notifications)
{
  // Checked once here for all the setters, which pass their agent on untested.
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  for (const ZolNotificationKind& notification : notifications) agent->AcceptOnNotify(sender, notification);
  return S_OK;
}

// ---- the controller of the list

ZOL_REGISTER(ZolQelListViewRowActivate, Implementation, ZolNotification, "ZolNull");

HRESULT ZolQelViewController::SetActivateAgent(ZolDialogAgent* agent)
{
  return Accept(agent, this, {ZolQelListViewRowActivate::ClassName()});
}

HRESULT ZolQelViewController::SetSelectionAgent(ZolDialogAgent* agent)
{
  return Accept(agent, this, {GetSelectionNotification()});
}

void ZolQelViewController::OnActivate(ZolBaseUnknown_var row)
{
  // The list's usual handling comes first, then the notification that SetActivateAgent has made
  // the agent listen for.
  ZolListViewController::OnActivate(row);
  ZOL_ENSURE_PTR(GetFather());
  SendNotification(GetFather(), ZolTake(new ZolQelListViewRowActivate));
}

// ---- the dialog

ZolQelTextAttrLinkDlg::ZolQelTextAttrLinkDlg() : ZolDlgDialog(GetMainWindow(), DialogName, 0x9000000) {}

// The last moment at which the list and the viewer can still be asked for their layout.
ZolQelTextAttrLinkDlg::~ZolQelTextAttrLinkDlg() { SaveLayout(); }

void ZolQelTextAttrLinkDlg::Build(const ZolBaseUnknown_var& model)
{
  const ZolIViewModel_var rows = model;
  // Both checks come before any widget is created.
  ZOL_ENSURE_HANDLER(rows);
  ZOL_ENSURE_PTR(ZolSysPreferenceRepository::GetPreferenceRepository(Repository));

  _viewer = new Zol2DViewer(this, "Viewer", 0x80000, GetViewerWidth(), GetViewerHeight(), 0);
  _viewer->SetBackgroundColor(1, 1, 1);
  _list = new ZolListView(_viewer, "List", 0xC002);
  _list->SetHighlightManagement(1);

  const ZolIColumnModel2_var columns = _list->GetColumnModel();
  ZOL_ENSURE_HANDLER(columns);
  for (const char* name : Columns) {
    _list->AddColumn(name, GetResourceText(ZolString("Column.") + name), GetColumnSize(name));
    // A hidden column is still added, so the user can show it again and its width is kept.
    if (!IsColumnShown(name)) columns->SetColumnHidden(name, 1);
  }
  _list->SetModel(rows);
  // The dialog keeps no pointer to the controller; GetController gets it back from the list.
  ZolTake(new ZolQelViewController(_list))->SetSelectBehavior(2);

  AttachToSides(_viewer);
}

// ---- agents

HRESULT ZolQelTextAttrLinkDlg::SetOKAgent(ZolDialogAgent* agent)
{
  return Accept(agent, this, {GetDiaOKNotification()});
}

HRESULT ZolQelTextAttrLinkDlg::SetApplyAgent(ZolDialogAgent* agent)
{
  return Accept(agent, this, {GetDiaAPPLYNotification()});
}

HRESULT ZolQelTextAttrLinkDlg::SetCloseAgent(ZolDialogAgent* agent)
{
  // Closing the window counts as the Close button, so the command ends either way.
  return Accept(agent, this, {GetDiaCLOSENotification(), GetWindCloseNotification()});
}

ZolQelViewController* ZolQelTextAttrLinkDlg::GetController() const
{
  // Null before Build has created the list, or if the list has another kind of controller.
  return _list ? dynamic_cast<ZolQelViewController*>(_list->GetController()) : nullptr;
}

HRESULT ZolQelTextAttrLinkDlg::SetRowActivateAgent(ZolDialogAgent* agent)
{
  // Here the sender is the controller, not the dialog as for the three buttons.
  ZOL_CHECK_PTR(GetController(), return E_UNEXPECTED);
  return GetController()->SetActivateAgent(agent);
}

HRESULT ZolQelTextAttrLinkDlg::SetRowSelectionAgent(ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(GetController(), return E_UNEXPECTED);
  return GetController()->SetSelectionAgent(agent);
}

void ZolQelTextAttrLinkDlg::GetSelectedRow(ZolQelAttrRowBase_var& row) const
{
  row = nullptr;
  ZOL_ENSURE_PTR(GetController());
  const ZolListValZolBaseUnknown_var& selected = GetController()->GetSelection();
  // With more than one row selected the caller gets none, rather than an arbitrary one.
  ZOL_ENSURE_TRUE(selected.Size() <= 1);
  // The list counts from 1, so this is its first and only element.
  if (selected.Size()) row = selected[1];
}

// ---- what is remembered

static int Read(const ZolString& key, int value)
{
  const auto* const session = ZolSysPreferenceRepository::GetPreferenceRepository(Repository);
  ZOL_CHECK_PTR(session, return value);
  // The passed value doubles as the default: it is returned as it came if nothing is read into it.
  // A full key looks like "ZolQelTextAttrLinkDlg.Value.Size".
  session->ReadPreference(ZolString(DialogName) + "." + key, &value);
  return value;
}

static void Write(const ZolString& key, int value)
{
  auto* const session = ZolSysPreferenceRepository::GetPreferenceRepository(Repository);
  ZOL_ENSURE_PTR(session);
  session->WritePreference(ZolString(DialogName) + "." + key, &value);
}

// The defaults, 555 by 300, apply until a size has been remembered.
int ZolQelTextAttrLinkDlg::GetViewerWidth() { return Read("ViewerWidth", 555); }
int ZolQelTextAttrLinkDlg::GetViewerHeight() { return Read("ViewerHeight", 300); }
void ZolQelTextAttrLinkDlg::SetViewerWidth(int width) { Write("ViewerWidth", width); }
void ZolQelTextAttrLinkDlg::SetViewerHeight(int height) { Write("ViewerHeight", height); }

int ZolQelTextAttrLinkDlg::GetColumnSize(const char* column)
{
  constexpr int Default = 125;
  ZOL_CHECK_PTR(column, return Default);
  return Read(ZolString(column) + ".Size", Default);
}

void ZolQelTextAttrLinkDlg::SetColumnSize(const char* column, int width)
{
  ZOL_ENSURE_PTR(column);
  Write(ZolString(column) + ".Size", width);
}

bool ZolQelTextAttrLinkDlg::IsColumnShown(const char* column)
{
  ZOL_CHECK_PTR(column, return true);
  // Defaults to 1, so a column without a remembered choice is shown.
  return Read(ZolString(column) + ".Show", 1) == 1;
}

void ZolQelTextAttrLinkDlg::SetColumnShown(const char* column, bool shown)
{
  ZOL_ENSURE_PTR(column);
  // The flag widens to the int 1 or 0, which IsColumnShown compares with 1.
  Write(ZolString(column) + ".Show", shown);
}

void ZolQelTextAttrLinkDlg::SaveLayout() const
{
  // Nothing is written unless Build got as far as creating both widgets.
  ZOL_ENSURE_PTR(_list && _viewer);
  float width = 0, height = 0;
  _viewer->GetGraphicSize(width, height);
  // The cast drops the fraction: 554.8 is remembered as 554.
  SetViewerWidth(static_cast<int>(width));
  SetViewerHeight(static_cast<int>(height));

  const ZolIColumnModel2_var columns = _list->GetColumnModel();
  ZOL_ENSURE_HANDLER(columns);
  ZolListValZolString hidden;
  columns->GetHiddenColumns(hidden);
  for (const char* name : Columns) {
    SetColumnSize(name, _list->GetColumnWidth(name));
    // Locate gives 0 for a name that is not in the list, so a column missing from the hidden ones
    // is stored as shown.
    SetColumnShown(name, !hidden.Locate(name));
  }
}
