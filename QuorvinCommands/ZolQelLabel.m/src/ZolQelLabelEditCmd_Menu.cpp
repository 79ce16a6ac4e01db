// The menu over the annotations of a label that is edited. What it starts works on the selection.

#include "Zol2DBasePathElementAgent.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIQelContextSpecific.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelLabelEditCmd.h"
#include "ZolQelLabelMasterAnnCmd.h"
#include "ZolQelModifiableInLabelCmd.h"
#include "ZolQesToolbox.h"
#include "ZolQeuTextTemplateToolbox.h"

/** What the selection gives occasion to. */
struct ZolQelLabelEditCmd::Offer {
  // The first four flags become true as soon as one selected element qualifies. canSetMaster asks
  // for a selection of exactly one, and canClearMaster does not look at the selection at all.
  bool hasAnnotation = false, isModifiable = false;
  bool hasLinkTemplate = false, hasAttributeLink = false;
  bool canSetMaster = false, canClearMaster = false;
};

ZolQelLabelEditCmd::Offer ZolQelLabelEditCmd::FindOffer() const
{
  Offer offer;
  const ZolVar<ZolIDrwAnnotation> master = ZolTake(_label->GetMasterAnnotation());
  const auto paths = GetEditor()->GetCSO()->GetPaths();
  for (const ZolVar<ZolPathElement>& path : paths) {
    const ZolBaseUnknown_var annotation = path->GetLeafElement();
    if (const ZolIAnnPickableInSymbol_var member = annotation) {
      unsigned char isModifiable = 0;
      member->GetPickable(isModifiable);
      offer.hasAnnotation = true;
      // Flags are joined with "or", so one modifiable annotation among three is enough for the
      // menu entry to be shown checked.
      offer.isModifiable |= isModifiable != 0;
    }
    const ZolIDrwParmLinks_var links = annotation;
    offer.hasLinkTemplate |= ZolQeuTextTemplateToolbox::HasLinkTemplate(annotation) != 0;
    offer.hasAttributeLink |= links && links->HasParmLinks();
    // Plain assignment is enough here: with two or more paths the size test fails on each turn,
    // and with one path there is just one turn. The annotation that is the master already is not
    // offered for the role again.
    offer.canSetMaster = paths.size() == 1 && annotation != master;
  }
  // Clearing depends on the label alone, so it is possible whichever of its annotations is
  // selected.
  offer.canClearMaster = master != nullptr;
  return offer;
}

// The selection has to be settled before FillMenu runs, because FindOffer reads it. Without a path
// or a menu nothing is touched and the result is still true.
unsigned char ZolQelLabelEditCmd::Action_BuildContextualMenu(void*)
{
  const auto path = GetAnnotationPath(_contextAgent->GetValue());
  ZolDlgContextualMenu* const menu = _contextAgent->GetContextualMenu();
  ZOL_CHECK_PTR(path && menu, return true);
  // An annotation outside the selection replaces it. One inside leaves it as it is, so that an
  // entry can work on several annotations.
  if (GetEditor()->GetCSO()->Locate(path) < 0) SelectOnly(path);
  // The menu comes from the agent and may still hold the entries of an earlier call.
  ZolQesToolbox::EmptyContextualMenu(menu);
  FillMenu(menu);
  return true;
}

void ZolQelLabelEditCmd::FillMenu(ZolDlgContextualMenu* menu)
{
  typedef ZolQelLabelEditCmd Self;
  typedef void (Self::*Callback)(ZolCommand*, ZolNotification*, void*);
  // Catalog keys are the entry name followed by the kind of text: "ModifiableInLabel" and "Title"
  // give "ModifiableInLabelTitle".
  const auto getText = [](const std::string& name, const char* kind) {
    return ZolMsgCatalog::BuildMessage(ClassName(), (name + kind).c_str());
  };
  const auto addHelp = [&](ZolDialog* item, const char* name) {
    item->SetHelp(getText(name, "Help"));
    item->SetLongHelp(getText(name, "LongHelp"));
  };
  const auto addItem = [&](const char* name, Callback callback) {
    addHelp(ZolAddPushItem(menu, name, getText(name, "Title"), "", this, callback), name);
  };
  // Title, icon and help are taken from the command header instead of this command's catalog. If
  // no header has that id, the entry is left out.
  const auto addHeader = [&](const char* name, const char* id, Callback callback) {
    const ZolCommandHeader* const header = ZolCommandHeader::GetHeaderFromList(id);
    if (!header) return;
    auto* const item = ZolAddPushItem(menu, name, header->GetTitle(), header->GetIconName(), this, callback);
    item->SetHelp(header->GetHelp());
    item->SetLongHelp(header->GetDialogLongHelp());
  };

  const Offer offer = FindOffer();
  if (_mode == Template && offer.hasAnnotation) {
    constexpr char Name[] = "ModifiableInLabel";
    addHelp(ZolAddCheckItem(menu, Name, getText(Name, "Title"), offer.isModifiable, this,
                            &Self::CB_ModifiableInLabel),
            Name);
    new ZolDlgSeparatorItem(menu, "Separator");
  }
  // Counted after the check entry, so that the separator further down depends on what is added
  // from here on. If nothing is added, for want of an offer or a header, "Properties" follows
  // without a separator of its own.
  const int first = menu->GetChildCount();
  if (offer.hasLinkTemplate)
    addHeader("RouteLinkTemplate", "ZolDrwRouteLinkHdr", &Self::CB_RouteLinkTemplate);
  if (offer.hasAttributeLink) {
    addHeader("QueryObjectLink", "DrwTextQryLink", &Self::CB_QueryObjectLink);
    addHeader("Isolate", "DrwTextIsolAttrLink", &Self::CB_Isolate);
  }
  if (_mode == Template && offer.canSetMaster) addItem("SetLabelMasterAnn", &Self::CB_SetLabelMasterAnn);
  if (_mode == Template && offer.canClearMaster)
    addItem("ClearLabelMasterAnn", &Self::CB_ClearLabelMasterAnn);
  if (menu->GetChildCount() > first) new ZolDlgSeparatorItem(menu, "Separator");
  addHeader("Properties", "OpenProperty", &Self::CB_Properties);
}

// The last argument is cast without a check, so this callback may only be attached to a check
// item.
void ZolQelLabelEditCmd::CB_ModifiableInLabel(ZolCommand*, ZolNotification*, void* item)
{
  new ZolQelModifiableInLabelCmd(static_cast<const ZolDlgCheckItem*>(item)->GetState() == ZolDlgCheck);
}

void ZolQelLabelEditCmd::CB_RouteLinkTemplate(ZolCommand*, ZolNotification*, void*)
{
  // The context is looked up along the path of the edited label, not in the selection.
  const ZolIQelContextSpecific_var context = _path->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  context->RouteLinkTemplates(ZolSharedCommand);
}

// The id is the one FillMenu passes to addHeader for this entry, so both must be changed together.
// The same goes for CB_Isolate and CB_Properties.
void ZolQelLabelEditCmd::CB_QueryObjectLink(ZolCommand*, ZolNotification*, void*)
{
  ZolCommandHeader::StartCommand("DrwTextQryLink");
}

void ZolQelLabelEditCmd::CB_Isolate(ZolCommand*, ZolNotification*, void*)
{
  ZolCommandHeader::StartCommand("DrwTextIsolAttrLink");
}

void ZolQelLabelEditCmd::CB_SetLabelMasterAnn(ZolCommand*, ZolNotification*, void*)
{
  // ProcessObjects of this command accepts a single object, which is why canSetMaster demands a
  // selection of one.
  new ZolQelLabelMasterAnnCmd(ZolQelLabelMasterAnnCmd::Set);
}

void ZolQelLabelEditCmd::CB_ClearLabelMasterAnn(ZolCommand*, ZolNotification*, void*)
{
  // The command reaches the label through the owner of the selected annotation, which need not be
  // the master.
  new ZolQelLabelMasterAnnCmd(ZolQelLabelMasterAnnCmd::Clear);
}

void ZolQelLabelEditCmd::CB_Properties(ZolCommand*, ZolNotification*, void*)
{
  ZolCommandHeader::StartCommand("OpenProperty");
}
