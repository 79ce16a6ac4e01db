// How the value and the line of a chamfer's dimension are written: two bars, and the same choices in the menu.

#include "ZolChamferDimCmdAdapter.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftDimChamfer.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwProperties.h"
#include "ZolISpecObject.h"
#include "ZolMenuItems.h"
#include "ZolModelGuard.h"
#include "ZolMsgCatalog.h"
#include "ZolSettingRepository.h"
#include "ZolViewerEvents.h"

// One row serves both the bar and the menu: the button and the menu item come from it, and so do
// the text to look for in a style and the code handed to the dimension. A row added to a bar
// therefore turns up in both places.
struct ZolChamferDimCmdAdapter::Choice {
  const char *button, *item, *icon;
  const char* style;  // how a drafting style names it
  // Not the same as the place: "Length * Angle" stands second in its bar but has code 3.
  int code;           // of ZolIDftDimChamfer
};

/** The value of a choice is its place, from 1. */
struct ZolChamferDimCmdAdapter::Bar {
  const char *name, *resource;
  const char* preference;
  const char* styleParameter;
  std::vector<Choice> choices;

  // Turns the place shown by the bar into the dimension's own code: in FormatBar place 4 gives
  // code 1. Without a value the first choice stands in. The index is not checked, so a value has
  // to lie between 1 and the number of choices.
  int GetCode(const ZolSwitchBar& items) const { return choices[items.GetValue().value_or(1) - 1].code; }
};

// The preference stores the place of a row and not its code, so a change in the order of the rows
// changes the meaning of preferences already saved. The style texts are compared letter for
// letter.
const ZolChamferDimCmdAdapter::Bar ZolChamferDimCmdAdapter::FormatBar = {
    "formatBar",
    "formatBarRessource",
    "DimChamferFormat",
    "Chamfer.ValueFormat",
    {{"_formatLxL", "LengthLength", "", "Length * Length", 2},
     {"_formatLxA", "LengthAngle", "", "Length * Angle", 3},
     {"_formatAxL", "AngleLength", "", "Angle * Length", 4},
     {"_formatL", "Length", "", "Length", 1}}};

const ZolChamferDimCmdAdapter::Bar ZolChamferDimCmdAdapter::RepresentationBar = {
    "repBar",
    "repBarRessource",
    "DimChamferRep",
    "Chamfer.DisplayType",
    {{"_repRadius", "OneSymbol", "I_DrwDimChamfer1Symb", "1 extension line", 2},
     {"_repLength", "TwoSymbols", "I_DrwDimChamfer2Symb", "2 extension lines", 3}}};

// Non-zero means that the drafting style decides and the user's own preference is left aside.
bool ZolChamferDimCmdAdapter::ReadStyleCreation() const
{
  int decides = 0;
  ZolQelSettingsToolbox::ReadIntSetting(GetSettingsLocation(), "DrwStyleCreation", decides);
  return decides != 0;
}

// A dimension that exists can be changed whatever the setting says; before there is one, the
// choice is open only while the style does not decide.
bool ZolChamferDimCmdAdapter::CanChoose() const { return _dimension || !ReadStyleCreation(); }

// ---- the bars

void ZolChamferDimCmdAdapter::CreateBar(ZolSwitchBar& items, const Bar& bar)
{
  items.Create(bar.name, bar.resource);
  // Without a bar there is nothing to add buttons to, so the command asks for its own end and
  // leaves here.
  if (!items) return RequestDelayedDestruction();
  int value = 0;
  for (const Choice& choice : bar.choices) items.Add(choice.button, ++value);

  // Three sources follow one another, and the last call counts: the first place, the place whose
  // text the current style names, and, unless the style decides, the saved preference. A style
  // with "Angle * Length" is found at index 2 and gives the value 3.
  items.SetValue(1);
  ZolIDftStyle* found = nullptr;
  ZolUnicodeString text;
  if (SUCCEEDED(ZolDrwAnnotationServices::GetCurrentStyle("ChamferDimension", &found)))
    ZolTake(found)->GetParameter(bar.styleParameter, 1, text);
  const auto chosen =
      std::ranges::find_if(bar.choices, [&](const Choice& choice) { return text == choice.style; });
  items.SetValue(static_cast<int>(chosen - bar.choices.begin()) + 1);
  if (!ReadStyleCreation()) items.SetValue(ZolReadSetting(GetRepositoryName(), bar.preference, 0));
}

void ZolChamferDimCmdAdapter::RefreshSDOAgents()
{
  ZolSDO* const palette = GetEditor()->GetSDO();
  const bool isSensitive = CanChoose();
  for (ZolSwitchBar* const bar : {&_formatBar, &_representationBar}) {
    if (!*bar) continue;
    // The answer ignores which button is asked about, so the buttons of a bar are open or closed
    // together.
    bar->SetSensitive([isSensitive](int) { return isSensitive; });
    palette->AddElement(*bar, 0);
  }
  // Sent once, after both bars are in the palette.
  palette->DispatchChange();
}

// Saves the place, as CreateBar reads it back. A bar without a value leaves the preference as it
// was.
void ZolChamferDimCmdAdapter::SaveChoice(const ZolSwitchBar& items, const Bar& bar) const
{
  if (const std::optional<int> value = items.GetValue())
    ZolSaveSetting(GetRepositoryName(), bar.preference, *value);
}

unsigned char ZolChamferDimCmdAdapter::Action_Format(void*)
{
  // Saved before the dimension is looked at, so a choice made while there is none yet is still
  // remembered.
  SaveChoice(_formatBar, FormatBar);
  const ZolIDftDimChamfer_var chamfer = _dimension;
  if (!chamfer) return 1;
  chamfer->SetValueFormat(FormatBar.GetCode(_formatBar));
  if (const ZolIDrwProperties_var properties = _dimension) properties->Refresh();
  return 1;
}

unsigned char ZolChamferDimCmdAdapter::Action_Rep(void*)
{
  SaveChoice(_representationBar, RepresentationBar);
  const ZolIDftDimChamfer_var chamfer = _dimension;
  if (!chamfer) return 1;
  chamfer->SetRepresentation(RepresentationBar.GetCode(_representationBar));
  // Unlike the format, which only has the properties refreshed, the representation needs an update
  // of the object itself, run under the model guard.
  ZolGuardModel([&] { return ZolISpecObject_var(_dimension)->Update(); });
  return 1;
}

// ---- the menu

void* ZolChamferDimCmdAdapter::SendCommandSpecificObject(const char* className, ZolNotification* query)
{
  const auto* const request = dynamic_cast<const ZolContext*>(query);
  ZolDlgContextualMenu* const menu = request ? request->GetContextualMenu() : nullptr;
  // Only a query for the contextual menu that really brings a menu is answered here; the base
  // class gets the others.
  if (ZolString(className) != ZolDlgContextualMenu::ClassName() || !menu)
    return ZolStateCommand::SendCommandSpecificObject(className, query);
  AddItems(menu, _formatBar, FormatBar, &ZolChamferDimCmdAdapter::Context_ChangeFormatSwitch);
  new ZolDlgSeparatorItem(menu, "Separator");
  AddItems(menu, _representationBar, RepresentationBar, &ZolChamferDimCmdAdapter::Context_ChangeRepSwitch);
  return menu;
}

void ZolChamferDimCmdAdapter::AddItems(ZolDlgContextualMenu* menu, const ZolSwitchBar& items, const Bar& bar,
                                       void (ZolChamferDimCmdAdapter::*choose)(ZolCommand*, ZolNotification*,
                                                                               void*))
{
  int value = 0;
  for (const Choice& choice : bar.choices) {
    // The title is looked up by bar and button, not by the item's name:
    // "ZolChamferDimCmdAdapter.formatBarRessource._formatLxL.Title".
    const ZolString key =
        ZolString("ZolChamferDimCmdAdapter.") + bar.resource + "." + choice.button + ".Title";
    // The check mark follows the bar: the counter rises with each row, and the row whose place
    // equals the bar's value is checked. A bar without a value leaves them all unchecked.
    ZolDlgCheckItem* const item =
        ZolAddCheckItem(menu, choice.item, ZolMsgCatalog::BuildMessage("ZolChamferDimCmdAdapter", key),
                        items.GetValue() == ++value, this, choose);
    item->SetIconName(choice.icon);
    if (!CanChoose()) item->SetSensitivity(ZolDlgDisable);
  }
}

bool ZolChamferDimCmdAdapter::TakeItem(ZolSwitchBar& items, const Bar& bar, void* item)
{
  const auto* const chosen = static_cast<ZolDlgCheckItem*>(item);
  // An item that has just lost its check mark chooses nothing; only the one that gained it does.
  if (chosen->GetState() != ZolDlgCheck) return false;
  const auto choice = std::ranges::find_if(
      bar.choices, [chosen](const Choice& one) { return chosen->GetName() == one.item; });
  // Puts the choice into the bar, so "AngleLength" at index 2 becomes 3. The caller acts only if
  // the bar reports true.
  return items.SetValue(static_cast<int>(choice - bar.choices.begin()) + 1);
}

void ZolChamferDimCmdAdapter::Context_ChangeFormatSwitch(ZolCommand*, ZolNotification*, void* item)
{
  // The action reads the bar and not the item, so TakeItem has to set the bar first.
  if (TakeItem(_formatBar, FormatBar, item)) Action_Format(nullptr);
}

void ZolChamferDimCmdAdapter::Context_ChangeRepSwitch(ZolCommand*, ZolNotification*, void* item)
{
  if (TakeItem(_representationBar, RepresentationBar, item)) Action_Rep(nullptr);
}
