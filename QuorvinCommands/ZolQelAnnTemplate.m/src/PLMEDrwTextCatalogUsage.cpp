/*
 * Offers a catalog text, table or label a single usage, which places it in the drawing. FindUsage
 * picks a constant row by the kind of the object; GetUsages takes its identifier and label from
 * there, CheckUsage its refusal. ExecuteUsage looks up the object behind the catalog entry and
 * lets the active working view create the command for it. No state is kept between these calls.
 */
#include "PLMICatalogUsage.h"
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolILinkableObject.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIRepeatableCommand.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnnTemplateInstantiationCmd.h"
#include "ZolQelVODToolbox.h"
#include "ZolQeuEditorToolbox.h"

/** Texts, tables and labels of a catalog are placed in the drawing. */
class PLMEDrwTextCatalogUsage : public PLMECatalogUsageAdapter {
  ZOL_CLASS(PLMEDrwTextCatalogUsage);

public:
  HRESULT ExecuteUsage(PLMIOmbVirtualObjectDescriptor* entry, ZolFrmEditor* editor, const ZolString& usage,
                       void* context, int starts, int& hasCommand) override;
  HRESULT GetUsages(ZolListValZolString& identifiers, ZolListValZolUnicodeString& labels) override;
  HRESULT CheckUsage(const ZolString& usage, ZolFrmEditor* editor, void* context,
                     ZolUnicodeString& message) override;
};

ZOL_REGISTER(PLMEDrwTextCatalogUsage, CodeExtension, PLMICatalogUsage, "DrwText", "DrwTable", "DrwAnnLabel");
ZOL_BOA(PLMICatalogUsage, PLMEDrwTextCatalogUsage);

namespace {

struct Message {
  const char* catalog;
  const char* key;
  const char* defaultText;

  // Looks the text up at each call, so the constants below hold plain keys and can be constexpr.
  ZolUnicodeString Build() const
  {
    return ZolMsgCatalog::BuildMessage(catalog, key, nullptr, 0, defaultText);
  }
};

struct Usage {
  const char* identifier;
  Message label, refusal;
};

constexpr char Text[] = "ZolQelTextTemplateInstantiationCmd";
constexpr char Others[] = "ZolQelAnnTemplateInstantiationCmd";
constexpr Usage TextUsage = {
    "InstantiateTextTemplate",
    {Text, "InstantiationMessage", "Instantiate Text"},
    {Text, "ErrorMessageForInstantiationMode", "Text Template instantiation impossible"}};
constexpr Usage TableUsage = {
    "InstantiateTableTemplate",
    {Others, "InstantiationMessageForTableTemplate", "Instantiate Table"},
    {Others, "ErrorMessageForInstantiationModeForTableTemplate", "Table Template instantiation impossible"}};
constexpr Usage LabelUsage = {
    "InstantiateLabel",
    {Others, "InstantiationMessageForLabel", "Instantiate Label"},
    {Others, "ErrorMessageForInstantiationModeForLabel", "Label instantiation impossible"}};

// Texts are tested before GetKind, which gives TextTemplate only to a text that also has an
// annotation editor. A text without one would otherwise end in the default branch and have no
// usage.
const Usage* FindUsage(const ZolBaseUnknown_var& object)
{
  if (ZolIDrwTextTemplate_var(object)) return &TextUsage;
  switch (ZolQelAnnTemplateInstantiationCmd::GetKind(object)) {
    case ZolQelAnnTemplateInstantiationCmd::TableTemplate: return &TableUsage;
    case ZolQelAnnTemplateInstantiationCmd::Label: return &LabelUsage;
    default: return nullptr;
  }
}

}  // namespace

HRESULT PLMEDrwTextCatalogUsage::GetUsages(ZolListValZolString& identifiers,
                                           ZolListValZolUnicodeString& labels)
{
  // Emptied before the kind is known, so a caller gets two empty lists along with E_UNEXPECTED. On
  // success both have one entry at the same position.
  identifiers.RemoveAll();
  labels.RemoveAll();
  const Usage* const usage = FindUsage(GetImpl());
  ZOL_CHECK_PTR(usage, return E_UNEXPECTED);
  identifiers.Append(usage->identifier);
  labels.Append(usage->label.Build());
  return S_OK;
}

HRESULT PLMEDrwTextCatalogUsage::CheckUsage(const ZolString&, ZolFrmEditor* editor, void*,
                                            ZolUnicodeString& message)
{
  const Usage* const usage = FindUsage(GetImpl());
  ZOL_CHECK_PTR(editor && usage, return E_UNEXPECTED);
  // Filled in before the view is asked, so it holds the refusal also when the result is S_OK: the
  // result decides, not the message. A view without ZolIQelContextSpecific is refused like one
  // that forbids templates.
  message = usage->refusal.Build();
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(editor);
  return context && context->IsTemplateInstantiationAllowed() ? S_OK : E_FAIL;
}

HRESULT PLMEDrwTextCatalogUsage::ExecuteUsage(PLMIOmbVirtualObjectDescriptor* entry, ZolFrmEditor* editor,
                                              const ZolString&, void*, int starts, int& hasCommand)
{
  // Set first, so that each early return reports that there is no command.
  hasCommand = 0;
  ZOL_CHECK_PTR(entry && editor, return E_UNEXPECTED);
  const ZolBaseUnknown_var object = ZolTake(ZolQelVODToolbox::GetTargetedObject(entry));
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(editor);
  // The kind is that of the object behind the entry, not of GetImpl() as in the two methods above.
  ZOL_CHECK_TRUE(FindUsage(object) && context, return E_UNEXPECTED);
  ZolCommand* const command = context->CreateTemplateInstantiationCommand(object);
  ZOL_CHECK_PTR(command, return E_UNEXPECTED);
  hasCommand = 1;
  // Without a start the new command is asked to go away again, though hasCommand is already 1. A
  // started one is set to repeat if it can.
  if (!starts)
    command->RequestDelayedDestruction();
  else if (const ZolIRepeatableCommand_var repeatable = command)
    repeatable->RepeatCommand();
  return S_OK;
}
