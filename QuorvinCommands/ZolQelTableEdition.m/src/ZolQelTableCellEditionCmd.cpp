#include "ZolQelTableCellEditionCmd.h"

#include "Zol2DBaseTextCmd.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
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
  if (Init(path, initialString, context) != S_OK) RequestDelayedDestruction();
}

HRESULT ZolQelTableCellEditionCmd::Init(ZolPathElement* path, const ZolUnicodeString* initialString,
                                        eTextCmdExecutionContext context)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwTable_var table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolIDrwText_var text;
  const HRESULT result = ZolQelTableEditionService::GetFocusCellText(table, text);
  if (result != S_OK) return result;
  if (ZolDrwAnnotationServices::IsAnnotationLocked(text)) return S_FALSE;

  const auto textPath = ZolTake(path->Clone());
  textPath->AddChildElement(ZolBaseUnknown_var(text));
  _child = initialString ? new Zol2DBaseTextCmd(textPath, *initialString, context)
                         : new Zol2DBaseTextCmd(textPath, context);
  _child->SetFather(this);
  AddAnalyseNotificationCB(_child, ZolQelTextEditorCloseNotif::ClassName(),
                           &ZolQelTableCellEditionCmd::OnChildCommandNotification);
  return S_OK;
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
  SendNotification(GetFather(), notification);
  RequestDelayedDestruction();
}

void ZolQelTableCellEditionCmd::RequestDelayedDestruction()
{
  if (ZolCommand* const child = _child) child->RequestDelayedDestruction();
  _child = nullptr;
  ZolCommand::RequestDelayedDestruction();
}
