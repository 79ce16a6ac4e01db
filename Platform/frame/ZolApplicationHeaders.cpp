// What the application's menus offer. Its own commands can be seen running, and do nothing. Those of libraries are found by
// their exported factories, and have a header of the class's name; what is listed besides has a header that libraries know, or
// an argument.

#include <algorithm>

#include "ZolApplicationFrame.h"
#include "ZolFoundation.h"
#include "ZolOtherDocumentAgent.h"

namespace {

struct Header {
  const char* id;
  const char* title;
  bool stays;  // until it is ended: a dialog, or a command that waits for the user
  const char* libraryCommand = nullptr;
  const void* argument = nullptr;
};

constexpr int TextWithLeader = 0, TextOfSheet = 5;
constexpr int AllBorders = 6, OuterBorders = 7;
constexpr int PrintAreaOn = 1, PrintAreaOff = -1;
constexpr int NewViewInLayout = 0x25, SelectedViews = 0x6;  // what the dialog shows
const ZolString s_onlyAngle = "CreateOri";
const ZolString s_add = "Add", s_remove = "Remove";
const ZolString s_frameOn = "ActivateClipFrame", s_frameOff = "DeactivateClipFrame";
const ZolString s_resulting = "Resulting", s_reference = "Reference";
/** Given in place of a pointer. */
const void* Number(std::intptr_t number) { return reinterpret_cast<const void*>(number); }

const Header s_applicationHeaders[] = {
    {"OpenProperty", "Properties", true},
    {"ReframeOnHSO", "Reframe On", false, "ZolReframeOnHighlighted"},
    {"DrwTextQryLink", "Query Object Links", true, "ZolDrwTextQryLinkCmd"},
    {"DrwTextIsolAttrLink", "Isolate Attribute Links", false, "ZolDrwTextIsolAttrLinkCmd"},
    {"DrwIsolate", "Isolate", true, "ZolDrwIsolate"},
    {"ZolDrwDimSystemSelectModHdr", "Dimension System Selection Mode", false},
    {"NewDetailSheet", "New Detail Sheet", true, "ZolHostCreateSheetCmd", Number(1)},
    {"EditSheetBackground", "Edit Background", false, "ZolDrwEditFrame"},
    {"EditWorkingViews", "Edit Working Views", false, "ZolDrwEditSheet"},
    {"ZolDrwGoToDetailHdr", "Go to 2D Component", true, "ZolHostGoToDetailCmd"},
    {"ZolDrwRouteLinkHdr", "Route Link", true},
    {"TextWithLeader", "Text with Leader", true, "Zol2DBaseTextCmd", &TextWithLeader},
    {"TextOfSheet", "Text on the Sheet", true, "Zol2DBaseTextCmd", &TextOfSheet},
    {"LabelWithoutLeader", "Label without Leader", true, "ZolQelLabelCreationCmd", Number(1)},
    {"LabelWithLeader", "Label with Leader", true, "ZolQelLabelCreationCmd", Number(2)},
    {"AllBorders", "All Borders", false, "ZolQelTableBorderCmd", &AllBorders},
    {"OuterBorders", "Outer Borders", false, "ZolQelTableBorderCmd", &OuterBorders},
    {"ActivatePrintArea", "Activate Print Area", false, "ZolQelActivatePrintAreaCmd", &PrintAreaOn},
    {"DeactivatePrintArea", "Deactivate Print Area", false, "ZolQelActivatePrintAreaCmd", &PrintAreaOff},
    {"ActivateBackClipPlane", "Activate Back Clipping Plane", true, "ZolQelBackClippingPlaneActivationCmd",
     "ActivateBackClipPlane"},
    {"DeactivateBackClipPlane", "Deactivate Back Clipping Plane", false,
     "ZolQelBackClippingPlaneActivationCmd", "DeactivateBackClipPlane"},
    {"OrientationLink", "Orientation Link", true, "ZolDrwAssocCreateCmd", &s_onlyAngle},
    {"GroupDimensions", "Group Dimensions", true, "ZolQelManageDimInSystemCmd", Number(1)},
    {"RegroupDimensions", "Add Dimensions to System", true, "ZolQelManageDimInSystemCmd", Number(2)},
    {"UngroupDimensions", "Ungroup Dimensions", true, "ZolQelManageDimInSystemCmd", Number(3)},
    {"AddInterruptions", "Interrupt Extension Lines", true, "ZolDrwInterruptionDimCmd", &s_add},
    {"RemoveInterruptions", "Remove Interruptions", true, "ZolDrwInterruptionDimCmd", &s_remove},
    {"FreeCalloutText", "Free Callout Text", true, "ZolQelCalloutTextFreeCmd", Number(1)},
    {"AutomaticCalloutText", "Automatic Callout Text", true, "ZolQelCalloutTextFreeCmd"},
    {"LocateResultingView", "Locate Resulting View", true, "ZolQelLocateViewCmd", &s_resulting},
    {"LocateReferenceView", "Locate Reference View", true, "ZolQelLocateViewCmd", &s_reference},
    {"AddAreaFills", "Add Area Fills", true, "ZolDrwAreaFillBooleanOpCmd", Number(1)},
    {"SubtractAreaFills", "Subtract Area Fills", true, "ZolDrwAreaFillBooleanOpCmd", Number(2)},
    {"IntersectAreaFills", "Intersect Area Fills", true, "ZolDrwAreaFillBooleanOpCmd", Number(3)},
    {"ActivateClipFrame", "Activate Clipping Frame", false, "ZolQelClippingFrameActivationCmd", &s_frameOn},
    {"DeactivateClipFrame", "Deactivate Clipping Frame", false, "ZolQelClippingFrameActivationCmd",
     &s_frameOff},
    {"NewView", "New View", true, "ZolHostViewDefinitionCmd", Number(NewViewInLayout)},
    {"DefineViews", "Define Views", true, "ZolHostViewDefinitionCmd", Number(SelectedViews)},
    {"CreateViewLink", "Create Positioning Link", true, "ZolHostPositioningViewLinkCmd", Number(1)},
    {"ReplaceViewLink", "Replace Reference View", true, "ZolHostPositioningViewLinkCmd", Number(2)},
    {"DeleteViewLink", "Delete Positioning Link", true, "ZolHostPositioningViewLinkCmd", Number(3)},
    {"BreakViewAlignment", "Break Alignment", true, "ZolHostPositioningViewLinkCmd", Number(4)},
    {"AlignViewOnXAxis", "Align on Horizontal Axis", true, "ZolHostPositioningViewLinkCmd", Number(5)},
    {"AlignViewOnYAxis", "Align on Vertical Axis", true, "ZolHostPositioningViewLinkCmd", Number(6)},
    {"DeactivateViewLink", "Deactivate Positioning Link", true, "ZolHostPositioningViewLinkCmd", Number(7)},
    {"ActivateViewLink", "Activate Positioning Link", true, "ZolHostPositioningViewLinkCmd", Number(8)},
    {"DefineFavoriteContext", "Define Favorite Context", true, "ZolQelDefineFavoriteContextCmd", Number(1)},
    {"LinkView", "Link View", false, "ZolDrwLinkViewCmd", "Link"},
    {"UnlinkView", "Unlink View", false, "ZolDrwLinkViewCmd", "Unlink"},
};
/** Started only with an argument, by a panel, or by another command. */
// clang-format off
constexpr const char* s_notOffered[] = {
    "ZolQelManageDimInSystemCmd",
    "ZolDrwInterruptionDimCmd",
    "ZolDrwImportSpecificFileCmd",
    "ZolQelTableBorderCmd",
    "ZolQelActivatePrintAreaCmd",
    "ZolQelVisualizePrintAreaCmd",
    "ZolQelBackClippingPlaneActivationCmd",
    "ZolQelObjSelForPackageCmd",
    "ZolDrwAreaFillBooleanOpCmd",
    "ZolQelClippingFrameActivationCmd",
    "ZolDrwLinkViewCmd",
    "ZolHostPositioningViewLinkCmd",
    "ZolHostViewDefinitionCmd",
    "ZolQelCalloutTextFreeCmd",
    "ZolQelLocateViewCmd",
};
// clang-format on

/** Such a command works for one in another document. */
bool IsStartedByAgent(const std::string& commandClass)
{
  const ZolMetaClass* const known = ZolMetaClass::Find(commandClass.c_str());
  return known && known->IsAKindOf(ZolMultiDocumentCommand::ClassName());
}

}  // namespace

class ZolApplicationCommand : public ZolCommand {
  ZOL_CLASS(ZolApplicationCommand);

public:
  /** Started by its class it has no header. */
  explicit ZolApplicationCommand(const Header* header)
      : ZolCommand(header ? header->id : ClassName(), ZolSharedCommand), _stays(header && header->stays)
  {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    if (!_stays) RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  bool _stays;
};
ZOL_REGISTER(ZolApplicationCommand, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolApplicationCommand, const Header*);

std::vector<ZolVar<ZolCommandHeader>> ZolApplicationFrame::MakeHeaders()
{
  std::vector<ZolVar<ZolCommandHeader>> headers;
  const auto add = [&headers](const char* id, const char* title, const char* library, const char* command,
                              const void* argument) {
    headers.push_back(ZolTake(new ZolCommandHeader(id, title)));
    headers.back()->SetCommand(command, library, const_cast<void*>(argument));
  };
  constexpr char Library[] = "QuorvinCommands";
  for (const Header& header : s_applicationHeaders)
    if (header.libraryCommand)
      add(header.id, header.title, Library, header.libraryCommand, header.argument);
    else
      add(header.id, header.title, ZOL_LIBRARY, ZolApplicationCommand::ClassName(), &header);
  for (const std::string& name : ZolFoundation::GetClassesWithFactory())
    if (name.ends_with("Cmd") && !IsStartedByAgent(name) && !std::ranges::count(s_notOffered, name))
      add(name.c_str(), name.c_str(), Library, name.c_str(), nullptr);
  return headers;
}
