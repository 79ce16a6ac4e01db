/*
 * Rebuilds the two rows of a context bar for the filter editor. FillCtxBar empties a row, then
 * passes command headers to Add one after another, and Add makes a button that starts the command.
 * The first row holds the commands for visibility, colour, pick and cut, the second holds select
 * all.
 */
#include "ZolAdapterAfrCtxBar.h"
#include "ZolCmdStarter.h"
#include "ZolQelEditFilterCmdHdr.h"

/** Fills the bar beside what is selected in the filter editor with the buttons that are available. */
class ZolQelEditFilterCtxBar : public ZolAdapterAfrCtxBar {
  ZOL_CLASS(ZolQelEditFilterCtxBar);

public:
  void FillCtxBar() override;
};
ZOL_REGISTER(ZolQelEditFilterCtxBar, CodeExtension, ZolIAfrCtxBar, "ZolQelEditFilter_AfrCtxBar");
ZOL_BOA(ZolIAfrCtxBar, ZolQelEditFilterCtxBar);

static void Add(ZolAfrCtxComponent& row, const char* name, const char* header,
                const char* representationType = "")
{
  const ZolCommandHeader* const known = ZolCommandHeader::GetHeaderFromList(header);
  // A header that isn't in the list or isn't available is left out without an error, so the row
  // just gets shorter.
  if (!known || !known->IsAvailable()) return;
  auto* const access =
      ZolSysDynamicCast<ZolCmdAccess>(row.CreateChild("ZolCmdStarter", name, "", {{"Command", header}}));
  ZOL_ENSURE_PTR(access);
  if (*representationType) ZolAfrAccessFactory::SetRepresentationType(access, representationType);
}

void ZolQelEditFilterCtxBar::FillCtxBar()
{
  ZolAfrCtxComponent* const properties = GetComponent("AfrContextBarRow1");
  ZOL_ENSURE_PTR(properties);
  // Without this, each refill would add the same buttons again.
  properties->Clear();
  Add(*properties, "VisibilityCtxBarOption", "ZolQelEditFilterVisibilityHdr");
  Add(*properties, "ColorCtxBarOption", "ZolQelEditFilterLowIntHdr");
  Add(*properties, "PickCtxBarOption", "ZolQelEditFilterPickNoPickHdr");
  Add(*properties, "CutCtxBarOption", "ZolQelEditFilterCutUncutHdr");
  const auto* const color = ZolSysDynamicCast<ZolQelEditFilterCmdRGBAHdr>(
      ZolCommandHeader::GetHeaderFromList(ZolEditFilterButton::RGBA));
  // HasColor is asked for on top of the availability test in Add. A missing header casts to null
  // and skips the button.
  if (color && color->HasColor())
    Add(*properties, "RGBABarOption", ZolEditFilterButton::RGBA, "EditFilterStarter");
  Add(*properties, "ColorPicker", "ZolQelEditFilterColorPickerHdr");

  ZolAfrCtxComponent* const selection = GetComponent("AfrContextBarRow2");
  ZOL_ENSURE_PTR(selection);
  selection->Clear();
  Add(*selection, "SelectAllBarOption", ZolEditFilterButton::SelectAll);
}
