/*
 * Chooses and runs the child command that edits the focus cell: handles for a picture, a text
 * editor for a text. Init looks at the cell, adds its object to a clone of the path and passes the
 * child to StartChild, which makes this command the father and listens for the child's end. That
 * end, or the resumption of this command, leads to RequestDelayedDestruction, which takes the
 * child along. When Init starts nothing, the constructor itself asks for the end.
 */
#include "ZolQelTableCellEditionCmd.h"

#include "Zol2DBaseTextCmd.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQelPictureManipCmd.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTextEditorCloseNotif.h"
#include "ZolStateNotifications.h"

ZOL_REGISTER(ZolQelTableCellEditionCmd, Implementation, ZolCommand, "ZolNull");

ZolQelTableCellEditionCmd::ZolQelTableCellEditionCmd(ZolPathElement* path, eTextCmdExecutionContext context)
    : ZolQelTableCellEditionCmd(path, nullptr, context)
{}

ZolQelTableCellEditionCmd::ZolQelTableCellEditionCmd(ZolPathElement* path,
                                                     const ZolUnicodeString* initialString,
                                                     eTextCmdExecutionContext context)
    : ZolCommand(ClassName(), ZolSharedCommand)
{
  // S_FALSE would pass as a success with SUCCEEDED, so the test is for S_OK itself.
  if (Init(path, initialString, context) != S_OK) RequestDelayedDestruction();
}

/** Null when it shows something else. */
static ZolIAnnImageStreamEditor_var GetFocusCellPicture(const ZolIDrwTable_var& table)
{
  const ZolIDftTableEditor_var editor = table;
  int row = 0, column = 0;
  ZolBaseUnknown_var content;
  // Row 0 is taken as no focus cell; content then stays null, and so does the picture returned.
  if (editor && SUCCEEDED(editor->GetFocusCell(row, column)) && row)
    table->GetCellObject(row, column, content);
  return content;
}

HRESULT ZolQelTableCellEditionCmd::Init(ZolPathElement* path, const ZolUnicodeString* initialString,
                                        eTextCmdExecutionContext context)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwTable_var table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  if (const ZolIAnnImageStreamEditor_var picture = GetFocusCellPicture(table)) {
    unsigned char isStretched = 0;
    picture->GetStretch(isStretched);
    // Handles are for pictures that are not stretched, and typed text cannot go into a picture.
    if (isStretched || initialString) return S_FALSE;
    // The child gets a longer path of its own, so the caller's path still ends where it did.
    const auto picturePath = ZolTake(path->Clone());
    picturePath->AddChildElement(picture);
    StartChild(new ZolQelPictureManipCmd(picturePath, ZolQelPictureProxy::Resize),
               ZolQelPictureManipEndNotif::ClassName());
    return S_OK;
  }
  ZolIDrwText_var text;
  const HRESULT result = ZolQelTableEditionService::GetFocusCellText(table, text);
  if (result != S_OK) return result;
  if (ZolDrwAnnotationServices::IsAnnotationLocked(text)) return S_FALSE;

  const auto textPath = ZolTake(path->Clone());
  textPath->AddChildElement(ZolBaseUnknown_var(text));
  StartChild(initialString ? new Zol2DBaseTextCmd(textPath, *initialString, context)
                           : new Zol2DBaseTextCmd(textPath, context),
             ZolQelTextEditorCloseNotif::ClassName());
  return S_OK;
}

void ZolQelTableCellEditionCmd::StartChild(ZolCommand* child, const char* endNotification)
{
  _child = child;
  child->SetFather(this);
  AddAnalyseNotificationCB(child, endNotification, &ZolQelTableCellEditionCmd::OnChildCommandNotification);
}

HRESULT ZolQelTableCellEditionCmd::UpdatePictureHandles()
{
  // The cast gives null for a text child or none at all, and then there are no handles to update.
  auto* const picture = ZolSysDynamicCast<ZolQelPictureManipCmd>(_child);
  return picture ? picture->UpdateHandles() : S_OK;
}

/** A child that was cancelled says nothing: it is over when this command is resumed. */
ZolStatusChangeRC ZolQelTableCellEditionCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  constexpr int Resumed = 1;
  const auto* const activation = ZolSysDynamicCast<ZolStateActivateNotification>(notification);
  if (activation && activation->GetType() == Resumed) RequestDelayedDestruction();
  return ZolCommand::Activate(from, notification);
}

void ZolQelTableCellEditionCmd::OnChildCommandNotification(ZolCommand*, ZolNotification* notification, void*)
{
  // The destruction is only requested here, so this command can still pass the notification to its
  // father. The end of a picture edit is not passed on.
  RequestDelayedDestruction();
  if (ZolSysDynamicCast<ZolQelTextEditorCloseNotif>(notification))
    SendNotification(GetFather(), notification);
}

void ZolQelTableCellEditionCmd::RequestDelayedDestruction()
{
  if (ZolCommand* const child = _child) child->RequestDelayedDestruction();
  // Forgetting the child makes IsEditing false and keeps a second request from reaching it again.
  _child = nullptr;
  ZolCommand::RequestDelayedDestruction();
}
