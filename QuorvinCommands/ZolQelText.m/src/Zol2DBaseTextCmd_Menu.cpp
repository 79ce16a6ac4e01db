/*
 * Fills the contextual menu of a text command and runs what its items start: a properties command,
 * an attribute link command, and a dialog or panel for link templates. Each of the three is kept
 * in a member, and a set member makes FillMenu and OnEnterEditState hold back what would collide
 * with it. The link template panel opens from the menu or on entering the edit state, depending on
 * the context, and follows undo and redo in the text editor.
 */
#include "Zol2DBaseTextCmd.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDrwContextualMenuAgent.h"
#include "ZolDrwTextModelNotifs.h"
#include "ZolGetEnv.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIQelContextSpecific.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelTextEditPanel.h"
#include "ZolQelTextLinkTemplateDlg.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidFraPanel.h"
#include "ZolViewerEvents.h"

/** Read at load: one process shows either the classic dialog or the panel for link templates. */
static const bool s_usesClassicLinkTemplates = ZolGetEnv("Zol_LinkTemplateDlg_OLD") != nullptr;

// A text without the ZolIDrwParmLinks interface counts as having links, so callers that require
// none turn it down.
static bool HasParmLinks(const ZolBaseUnknown_var& text)
{
  const ZolIDrwParmLinks_var links = text;
  if (!links) ZolCheckFailed("", "Text is not a ZolIDrwParmLinks");
  return !links || links->HasParmLinks();
}

// Here a missing interface means no, the reverse of HasParmLinks: a text that is no template can
// still take attribute links.
static bool HasLinkTemplates(const ZolBaseUnknown_var& text)
{
  const ZolIDrwTextTemplate_var annTemplate = text;
  return annTemplate && annTemplate->HasLinkTemplates();
}

// ---- menu

void* Zol2DBaseTextCmd::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  ZOL_CHECK_PTR(_menuAgent, return nullptr);
  if (ZolString(className) != ZolDlgContextualMenu::ClassName())
    return ZolCommand::SendCommandSpecificObject(className, notification);
  auto* const click = ZolSysDynamicCast<ZolContext>(notification);
  auto* const menu = click ? static_cast<ZolDlgContextualMenu*>(click->GetContextualMenu()) : nullptr;
  ZOL_CHECK_PTR(menu, return nullptr);
  // The menu comes from the click and is added to, not created. Without an annotation it gets none
  // of these items.
  if (_annotation) FillMenu(menu);
  ZOL_CHECK_HANDLER(_annotation);
  return menu;
}

void Zol2DBaseTextCmd::FillMenu(ZolDlgContextualMenu* menu)
{
  // The name is both the item's name and its key in the message catalog, so renaming an item means
  // renaming its message too.
  const auto addItem = [&](const char* name, const char* icon, auto callback) {
    const ZolUnicodeString title = ZolMsgCatalog::BuildMessage("ZolDrwTextEditCtxMenu", name);
    return ZolAddPushItem(menu, name, title, icon, this, callback);
  };
  // A running side command greys out Properties but leaves the two link items out altogether.
  const bool hasSideCommand = _propertiesCommand || _attrLinkCommand;
  auto* const properties = addItem("Properties", "I_Properties", &Zol2DBaseTextCmd::OnPropertiesItemSelected);
  if (hasSideCommand) properties->SetSensitivity(ZolDlgDisable);

  const ZolIQelContextSpecific_var context = GetElemFromPathToFact(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  const bool takesLinks =
      !HasLinkTemplates(_annotation) && !hasSideCommand && context->IsAttributeLinkAllowed();
  // In panel mode the item is offered just in the two creation contexts where OnEnterEditState
  // does not open the panel itself. The two tests must stay in step, or a context gets both ways
  // or neither.
  const bool isOpenedByMenu =
      s_usesClassicLinkTemplates || _context == CreateTextWithLeader || _context == CreateFreeText;
  const bool takesTemplates = context->IsLinkTemplateAllowed() && isOpenedByMenu &&
                              !ZolIDrwTable_var(ZolTake(_annotation->GetFather())) &&
                              !HasParmLinks(_annotation) && !hasSideCommand && !_linkTemplatePanel;
  if (takesLinks || takesTemplates) new ZolDlgSeparatorItem(menu, "Separator");
  if (takesLinks)
    addItem("AttributeLink", "I_Xqb_TableInsertAttributeLink", &Zol2DBaseTextCmd::OnAttrLinkItemSelected);
  if (takesTemplates)
    addItem("LinkTemplate", "I_Xqb_InsertLinktemplate", &Zol2DBaseTextCmd::OnLinkTemplateItemSelected);
}

void Zol2DBaseTextCmd::OnPropertiesItemSelected(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_TRUE(!_propertiesCommand);
  _propertiesCommand = ZolCommandHeader::StartCommand("OpenProperty");
}

void Zol2DBaseTextCmd::OnAttrLinkItemSelected(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_TRUE(!_attrLinkCommand);
  ZOL_ENSURE_HANDLER(_annotation);
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_ENSURE_PTR(context);
  _attrLinkCommand = context->CreateAttrLinkCommand(_annotation);
}

// A menu filled after this has Properties enabled again. The link template panel is not touched;
// CloseLinkTemplatePanel gives that up.
void Zol2DBaseTextCmd::EndSideCommands()
{
  _propertiesCommand = nullptr;
  _attrLinkCommand = nullptr;
}

// ---- link templates

void Zol2DBaseTextCmd::OnLinkTemplateItemSelected(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_TRUE(!_linkTemplatePanel);
  ZOL_ENSURE_HANDLER(_annotation);
  OpenLinkTemplatePanel();
}

// A classic dialog that cannot be built is handed over for delayed destruction and null is
// returned, which OpenLinkTemplatePanel turns into E_UNEXPECTED.
static ZolCommand* CreateLinkTemplatePanel(const ZolBaseUnknown_var& text)
{
  if (!s_usesClassicLinkTemplates) return ZolQelTextTemplateToolbox::CreateLinkTemplatePanel(text, 0);
  auto* const dialog = new ZolQelTextLinkTemplateDlg(text);
  if (SUCCEEDED(dialog->Build())) return dialog;
  dialog->RequestDelayedDestruction();
  return nullptr;
}

HRESULT Zol2DBaseTextCmd::OpenLinkTemplatePanel()
{
  _linkTemplatePanel = CreateLinkTemplatePanel(_annotation);
  ZOL_CHECK_PTR(_linkTemplatePanel, return E_UNEXPECTED);
  // Without an edit panel there is nothing to subscribe to: the link template panel stays open,
  // and opening it still counts as a success.
  ZOL_CHECK_PTR(_editPanel, return S_OK);
  AddCallback(_editPanel, ZolDrwTextModelAfterUndoRedoNotif::ClassName(),
              &Zol2DBaseTextCmd::OnUndoRedoInTextEditor);
  return S_OK;
}

unsigned char Zol2DBaseTextCmd::OnEnterEditState(void*)
{
  _leader = nullptr;
  if (s_usesClassicLinkTemplates || _context == CreateTextWithLeader || _context == CreateFreeText) return 1;
  const ZolIQelContextSpecific_var context = GetElemFromPathToFact(ZolIQelContextSpecific::ClassId());
  ZOL_CHECK_HANDLER(context, return 1);
  const bool hasSideObject = _propertiesCommand || _attrLinkCommand || _linkTemplatePanel;
  if (context->IsLinkTemplateAllowed() && !HasParmLinks(_annotation) && !hasSideObject)
    OpenLinkTemplatePanel();
  return 1;  // the text can be edited without the panel
}

void Zol2DBaseTextCmd::OnUndoRedoInTextEditor(const char*, void*, ZolNotification*, void*, int)
{
  RefreshLinkTemplatePanel();
}

// Both kinds share one member and the casts tell them apart: the dialog has its sensitivity
// updated, the panel gets the annotation set anew. With none open the result is S_OK, which also
// covers an undo that comes after closing.
HRESULT Zol2DBaseTextCmd::RefreshLinkTemplatePanel()
{
  if (!_linkTemplatePanel) return S_OK;
  if (auto* const dialog = dynamic_cast<ZolQelTextLinkTemplateDlg*>(_linkTemplatePanel.Get())) {
    dialog->UpdateSensitivity();
    return S_OK;
  }
  auto* const panel = dynamic_cast<ZolVidFraPanel*>(_linkTemplatePanel.Get());
  auto* const content =
      panel ? ZolSysDynamicCast<ZolQelAnnLinkTemplate>(panel->GetApplicativeWidget()) : nullptr;
  ZOL_CHECK_PTR(content, return E_UNEXPECTED);
  const HRESULT isShown = content->SetTextTemplate(_annotation);
  ZOL_CHECK_TRUE(SUCCEEDED(isShown));
  return isShown;
}

void Zol2DBaseTextCmd::CloseLinkTemplatePanel()
{
  // The panel is moved out of the member before it is hidden, so that code set off by the hiding
  // finds it already given up. With no panel open both casts give null and nothing happens.
  const ZolOwned<ZolCommand> closed = std::move(_linkTemplatePanel);
  if (auto* const dialog = dynamic_cast<ZolQelTextLinkTemplateDlg*>(closed.Get()))
    dialog->SetVisibility(ZolDlgHide);
  else if (auto* const panel = dynamic_cast<ZolVidFraPanel*>(closed.Get()))
    panel->SetVisibleFlag(0);
}
