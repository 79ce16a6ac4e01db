// What the application's menus offer. Its own commands can be seen running, and do nothing. Those of libraries are found by
// their exported factories, and have a header of the class's name; what is listed besides has a header that libraries know, or
// an argument.

#include <algorithm>

#include "ZolApplicationFrame.h"
#include "ZolFoundation.h"
#include "ZolOtherDocumentAgent.h"

namespace {

// One row of the menu table. Without a libraryCommand the row runs a ZolApplicationCommand, which
// gets the address of the row itself; otherwise the library's class is started with the argument.
// A null argument means none, and HasHeader relies on that, so a number passed as a pointer must
// not be 0.
struct Header {
  const char* id;
  bool stays;  // until it is ended: a dialog, or a command that waits for the user
  const char* libraryCommand = nullptr;
  const void* argument = nullptr;
};

// The constants down to Rigid are passed by address, so TextWithLeader gives a non-null argument
// although its value is 0. They need static storage, because the headers keep the bare pointers.
constexpr int TextWithLeader = 0, TextOfSheet = 5;
constexpr int AllBorders = 6, OuterBorders = 7;
constexpr int PrintAreaOn = 1, PrintAreaOff = -1;
constexpr unsigned char Rigid = 1;
// These go through Number, so the value itself travels in the pointer: 0x25 arrives as address 37
// and must not be dereferenced.
constexpr int NewViewInLayout = 0x25, SelectedViews = 0x6;  // what the dialog shows
// Commands given these receive a pointer to a ZolString, whereas LinkView passes a pointer to the
// characters of "Link". The type is lost in the void pointer, so a row must keep the kind its
// factory reads.
const ZolString s_linkAngle = "CreateOri", s_freeAngle = "DeleteOri";
const ZolString s_add = "Add", s_remove = "Remove";
const ZolString s_frameOn = "ActivateClipFrame", s_frameOff = "DeactivateClipFrame";
const ZolString s_resulting = "Resulting", s_reference = "Reference";
/** Given in place of a pointer. */
const void* Number(std::intptr_t number) { return reinterpret_cast<const void*>(number); }

// The id of a row becomes both identifier and name of its header. A library class may have several
// rows with different arguments.
const Header s_applicationHeaders[] = {
    {"OpenProperty", true},
    {"ReframeOnHSO", false, "ZolReframeOnHighlighted"},
    {"DrwTextQryLink", true, "ZolDrwTextQryLinkCmd"},
    {"DrwTextIsolAttrLink", false, "ZolDrwTextIsolAttrLinkCmd"},
    {"DrwIsolate", true, "ZolDrwIsolate"},
    {"ZolDrwDimSystemSelectModHdr", false},
    {"NewDetailSheet", true, "ZolHostCreateSheetCmd", Number(1)},
    {"EditSheetBackground", false, "ZolDrwEditFrame"},
    {"EditWorkingViews", false, "ZolDrwEditSheet"},
    {"ZolDrwGoToDetailHdr", true, "ZolHostGoToDetailCmd"},
    {"ZolDrwRouteLinkHdr", true, "ZolHostRouteLinkCmd"},
    {"TextWithLeader", true, "Zol2DBaseTextCmd", &TextWithLeader},
    {"TextOfSheet", true, "Zol2DBaseTextCmd", &TextOfSheet},
    {"LabelWithoutLeader", true, "ZolQelLabelCreationCmd", Number(1)},
    {"LabelWithLeader", true, "ZolQelLabelCreationCmd", Number(2)},
    {"AllBorders", false, "ZolQelTableBorderCmd", &AllBorders},
    {"OuterBorders", false, "ZolQelTableBorderCmd", &OuterBorders},
    {"ActivatePrintArea", false, "ZolQelActivatePrintAreaCmd", &PrintAreaOn},
    {"DeactivatePrintArea", false, "ZolQelActivatePrintAreaCmd", &PrintAreaOff},
    {"ActivateBackClipPlane", true, "ZolQelBackClippingPlaneActivationCmd", "ActivateBackClipPlane"},
    {"DeactivateBackClipPlane", false, "ZolQelBackClippingPlaneActivationCmd", "DeactivateBackClipPlane"},
    {"OrientationLink", true, "ZolDrwAssocCreateCmd", &s_linkAngle},
    {"DeleteOrientationLink", false, "ZolDrwAssocDeleteCmd", &s_freeAngle},
    {"AssociativeLinkMode", true, "ZolQelAssocRigidCmd"},
    {"RigidLinkMode", true, "ZolQelAssocRigidCmd", &Rigid},
    {"GroupDimensions", true, "ZolQelManageDimInSystemCmd", Number(1)},
    {"RegroupDimensions", true, "ZolQelManageDimInSystemCmd", Number(2)},
    {"UngroupDimensions", true, "ZolQelManageDimInSystemCmd", Number(3)},
    {"AddInterruptions", true, "ZolDrwInterruptionDimCmd", &s_add},
    {"RemoveInterruptions", true, "ZolDrwInterruptionDimCmd", &s_remove},
    {"FreeCalloutText", true, "ZolQelCalloutTextFreeCmd", Number(1)},
    {"AutomaticCalloutText", true, "ZolQelCalloutTextFreeCmd"},
    {"LocateResultingView", true, "ZolQelLocateViewCmd", &s_resulting},
    {"LocateReferenceView", true, "ZolQelLocateViewCmd", &s_reference},
    {"AddAreaFills", true, "ZolDrwAreaFillBooleanOpCmd", Number(1)},
    {"SubtractAreaFills", true, "ZolDrwAreaFillBooleanOpCmd", Number(2)},
    {"IntersectAreaFills", true, "ZolDrwAreaFillBooleanOpCmd", Number(3)},
    {"ActivateClipFrame", false, "ZolQelClippingFrameActivationCmd", &s_frameOn},
    {"DeactivateClipFrame", false, "ZolQelClippingFrameActivationCmd", &s_frameOff},
    {"NewView", true, "ZolHostViewDefinitionCmd", Number(NewViewInLayout)},
    {"DefineViews", true, "ZolHostViewDefinitionCmd", Number(SelectedViews)},
    {"CreateViewLink", true, "ZolHostPositioningViewLinkCmd", Number(1)},
    {"ReplaceViewLink", true, "ZolHostPositioningViewLinkCmd", Number(2)},
    {"DeleteViewLink", true, "ZolHostPositioningViewLinkCmd", Number(3)},
    {"BreakViewAlignment", true, "ZolHostPositioningViewLinkCmd", Number(4)},
    {"AlignViewOnXAxis", true, "ZolHostPositioningViewLinkCmd", Number(5)},
    {"AlignViewOnYAxis", true, "ZolHostPositioningViewLinkCmd", Number(6)},
    {"DeactivateViewLink", true, "ZolHostPositioningViewLinkCmd", Number(7)},
    {"ActivateViewLink", true, "ZolHostPositioningViewLinkCmd", Number(8)},
    {"DefineFavoriteContext", true, "ZolQelDefineFavoriteContextCmd", Number(1)},
    {"LinkView", false, "ZolDrwLinkViewCmd", "Link"},
    {"UnlinkView", false, "ZolDrwLinkViewCmd", "Unlink"},
};
/** Commands that give the selected dimensions one of several values: each value has a header of its own. */
const std::pair<const char*, std::vector<ZolString>> s_dimensionValues[] = {
    {"ZolDrwDimChangeAngleSectorCmd", {"Sector1", "Sector2", "Sector3", "Sector4", "Complementary"}},
    {"ZolDrwDimChangeMeasureModeCmd",
     {"DrwDimHorMeasure", "DrwDimVertMeasure", "DrwDimOnEltMeasure", "DrwDimTrueDimMeasure"}},
    {"ZolDrwDimChangeOrientationCmd",
     {"DrwDimHoriz", "DrwDimVert", "DrwDimLinear", "DrwDimTrueDim", "DrwDimParallel", "DrwDimOffset"}},
    {"ZolDrwDimChangeRepresentationModeCmd",
     {"DrwDimHorRepMode", "DrwDimVertRepMode", "DrwDimLinearRepMode", "DrwDimIsometricRepMode",
      "DrwDimParallelRepMode", "DrwDimOffsetRepMode"}},
    {"ZolDrwDimExtendToCenterCmd", {"TillCenter", "NotTillCenter"}},
};
/** Started only with an argument, by a panel, or by another command. */
// clang-format off
constexpr const char* s_notOffered[] = {
    "ZolQelManageDimInSystemCmd",
    "ZolDrwInterruptionDimCmd",
    "ZolDrwDimChangeAngleSectorCmd",
    "ZolDrwDimChangeMeasureModeCmd",
    "ZolDrwDimChangeOrientationCmd",
    "ZolDrwDimChangeRepresentationModeCmd",
    "ZolDrwDimExtendToCenterCmd",
    "ZolDrwImportSpecificFileCmd",
    "ZolDrwPictureEditCmd",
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

/** One of those listed starts it without an argument. */
bool HasHeader(const std::string& commandClass)
{
  // Rows with an argument do not count. ZolQelLabelCreationCmd is listed only with 1 and 2, so the
  // answer is false and it can still get a header of its class's name; ZolQelAssocRigidCmd also
  // has a row without argument, so the answer is true. The null test comes first because a
  // std::string cannot be compared with a null pointer.
  return std::ranges::any_of(s_applicationHeaders, [&](const Header& header) {
    return !header.argument && header.libraryCommand && header.libraryCommand == commandClass;
  });
}

/** Such a command works for one in another document. */
bool IsStartedByAgent(const std::string& commandClass)
{
  // A name without a known class gives null and counts as not started by an agent.
  const ZolMetaClass* const known = ZolMetaClass::Find(commandClass.c_str());
  return known && known->IsAKindOf(ZolMultiDocumentCommand::ClassName());
}

}  // namespace

// Runs the rows without a libraryCommand, such as OpenProperty. The factory hands it the row, from
// which it takes its name and whether it stays; with a null row it is named after its class and
// does not stay.
class ZolApplicationCommand : public ZolCommand {
  ZOL_CLASS(ZolApplicationCommand);

public:
  /** Started by its class it has no header. */
  explicit ZolApplicationCommand(const Header* header)
      : ZolCommand(header ? header->id : ClassName(), ZolSharedCommand), _stays(header && header->stays)
  {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    // Destruction is only requested, since the object is still inside its own method. OpenProperty
    // has stays set and remains until something else ends it.
    if (!_stays) RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  bool _stays;
};
ZOL_REGISTER(ZolApplicationCommand, Implementation, ZolCommand, "ZolNull");
// The argument type must match what MakeHeaders stores for these rows, the address of a Header,
// since it travels as an untyped pointer.
ZOL_FACTORY(ZolApplicationCommand, const Header*);

// Runs inside the frame's constructor, as the initializer of _headers. It must not call GetFrame
// or ZolCommandHeader::GetAll: on the first build s_frame is still null, and a second frame would
// be begun within the first.
std::vector<ZolVar<ZolCommandHeader>> ZolApplicationFrame::MakeHeaders()
{
  std::vector<ZolVar<ZolCommandHeader>> headers;
  const auto add = [&headers](const char* id, const char* library, const char* command,
                              const void* argument) {
    headers.push_back(ZolTake(new ZolCommandHeader(id, id)));
    headers.back()->SetCommand(command, library, const_cast<void*>(argument));
  };
  constexpr char Library[] = "QuorvinCommands";
  // Taken by reference because &header is kept as an argument; the address of a copy would dangle
  // after the loop step.
  for (const Header& header : s_applicationHeaders)
    if (header.libraryCommand)
      add(header.id, Library, header.libraryCommand, header.argument);
    else
      add(header.id, ZOL_LIBRARY, ZolApplicationCommand::ClassName(), &header);
  // The address of each value is kept too, so both loops must refer to the strings in the table
  // itself. The value also serves as identifier: the angle sector command gets five headers, the
  // whole table 23.
  for (const auto& [command, values] : s_dimensionValues)
    for (const ZolString& value : values) add(value, Library, command, &value);
  for (const std::string& name : ZolFoundation::GetClassesWithFactory()) {
    // Other classes with a factory are passed over by their ending. ZolQelTableBorderCmd passes
    // HasHeader, as both its rows have arguments, and is left out only because s_notOffered names
    // it.
    const bool isCommand = name.ends_with("Cmd") || name.ends_with("Com");
    if (isCommand && !HasHeader(name) && !IsStartedByAgent(name) && !std::ranges::count(s_notOffered, name))
      add(name.c_str(), Library, name.c_str(), nullptr);
  }
  return headers;
}
