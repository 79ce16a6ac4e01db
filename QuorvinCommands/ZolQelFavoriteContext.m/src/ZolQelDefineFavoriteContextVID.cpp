/*
 * Draws the favorite context panel and turns clicks into notifications for its father command.
 * Build must run first, as it creates the rows, the filter list and the buttons that the other
 * methods change. The command then calls Clear, SetProduct, SetFilterList and SetOccurrenceState
 * to show a context, while the On... callbacks adjust the widgets where needed and pass the event
 * on through Tell. The panel holds no context data; _isEdited decides which controls are offered,
 * and _captures remembers what a click on the occurrence row means.
 */
#include "ZolQelDefineFavoriteContextVID.h"

#include "ZolMsgCatalog.h"
#include "ZolQelListVid.h"
#include "ZolQelRowVid.h"
#include "ZolQerFraPanel.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlScrollableArea.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolWindowLook.h"

typedef ZolQelDefineFavoriteContextVID Panel;
typedef ZolVidLayGridConstraints Cell;

ZOL_REGISTER(ZolQelDefineFavoriteContextVID, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextRemoveProductNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextCaptureNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextGoToNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextRemoveOccurrenceNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextRemoveFilterNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextOkNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextOpenNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFavoriteContextCancelNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelQueryKvoFiltersNotification, Implementation, ZolNotification, "ZolNull");

static ZolUnicodeString Translate(const char* key)
{
  return ZolMsgCatalog::BuildMessage(Panel::ClassName(), key);
}

Panel::ZolQelDefineFavoriteContextVID(ZolCommand* father, const ZolString& name, unsigned char isEdited)
    : ZolCommand(father, name), _isEdited(isEdited)
{}

Panel::~ZolQelDefineFavoriteContextVID()
{
  // _window is created by Build, so it is still null if the panel is destroyed before that.
  ZOL_ENSURE_PTR(_window);
  _window->SetVisibleFlag(0);
}

// ---- the widgets

static void AddSpacer(ZolVidLayGrid* grid, int column, int row, int columnSpan, const ZolMathPoint2Df& size)
{
  auto* const spacer = new ZolVidSpacer;
  spacer->SetMinimumDimension(size);
  grid->SetConstraints(spacer, Cell::Filling(column, row, columnSpan));
}

static void AddTitle(ZolVidLayGrid* grid, const char* name, int row, const char* key)
{
  auto* const label = new ZolVidGPLabel(grid, name, 0);
  label->SetText(Translate(key));
  label->SetBoldFlag(1);
  label->SetCropPolicy(0);
  grid->SetConstraints(label, Cell::Filling(0, row));
}

/** Attached to the left and right, and to the top when it is to stay there. */
static ZolQelRowVid* AddRow(ZolVidLayGrid* grid, const char* name, int row, int top, const char* icon)
{
  auto* const made = new ZolQelRowVid(grid, name, ZolQelRowVid::Remove);
  grid->SetConstraints(made, Cell(0, row, 1, 1, 1, 1, top, 0));
  if (icon) made->SetIcon(icon);
  return made;
}

void Panel::Build()
{
  const ZolUnicodeString title = Translate("FilterListBox");
  auto* const main = new ZolVidLayGrid(this, title.ToString8());
  // Rows 0 to 3 hold the context title, a gap, the product and the occurrence; 4 to 6 a gap, the
  // filter title and another gap; 7 the scrolled filters and 8 the buttons. Row 7 is the only one
  // with a weight.
  main->SetRowWeight(7, 1);
  AddTitle(main, "ContextSection", 0, "Context");
  AddSpacer(main, 0, 1, 1, {10, 10});

  _noProductRow = AddRow(main, "NoProductRow", 2, 0, "I_JXRNavProduct.png");
  _noProductRow->SetMainText(Translate("NoRootDefined"));
  _noProductRow->SetSecondaryTextFlag(0);
  // Shares cell row 2 with _noProductRow. Only one of them may be visible, so Clear and SetProduct
  // switch both together.
  _productRow = AddRow(main, "ProductRow", 2, 0, "I_JXRNavProduct.png");
  _productRow->SetVisibleFlag(0);
  _productRow->SetRemoveButtonVisibleFlag(_isEdited);
  AddAnalyseNotificationCB(_productRow, _productRow->GetRemoveIconPressedNotification(),
                           &Panel::OnProductRemoved);

  _occurrenceRow = AddRow(main, "OccurrenceRow", 3, 0, "I_QelRepresentation_22x22.png");
  _occurrenceRow->SetChangeRowBackgroundVisibility(1);
  _occurrenceRow->SetSecondaryTextFlag(0);
  _occurrenceRow->SetOddColor();
  AddAnalyseNotificationCB(_occurrenceRow, _occurrenceRow->GetRemoveIconPressedNotification(),
                           &Panel::OnOccurrenceRemoved);
  AddAnalyseNotificationCB(_occurrenceRow, _occurrenceRow->GetMainTextPressedNotification(),
                           &Panel::OnOccurrencePressed);
  // Gives the row its text and icon until the command sets the real state. It needs
  // _occurrenceRow, so it cannot move further up.
  ZOL_ENSURE_TRUE(SUCCEEDED(SetOccurrenceState(CanCapture)));

  AddSpacer(main, 0, 4, 1, {1, 30});
  AddTitle(main, "LabelFilter", 5, "Filters");
  AddSpacer(main, 0, 6, 1, {10, 10});
  auto* const scrolled = new ZolVidCtlScrollableArea(main, "ScrollCont");
  scrolled->SetVerticalScrollBarSide(1);
  scrolled->SetHandledWidget(BuildFilters(scrolled));
  main->SetConstraints(scrolled, Cell::Filling(0, 7));
  main->SetConstraints(BuildButtons(main), Cell::Filling(0, 8));

  constexpr int Left = 8, Right = 16;
  _window = new ZolQerFraPanel(this, title.ToString8(), main, Left | Right, Left, 1);
  ZolSetLook(*_window, {.title = title, .icon = "I_Xqb_FavoriteContext_14x18", .hasCloseButton = false});
  _window->SetVisibleFlag(1);
  // _okButton is set by BuildButtons, which therefore has to run before this line.
  _window->SetDefaultButton(_okButton);
  // The grid has to exist before the window that displays it, so it starts with the panel as
  // father and is handed to the window afterwards.
  main->SetFather(_window);
}

// Returns an outer grid whose first row holds the filters and whose second is an empty spacer with
// weight, which takes up spare height so that the filters stay at the top.
ZolVidLayGrid* Panel::BuildFilters(ZolCommand* father)
{
  auto* const outer = new ZolVidLayGrid(father, "InterContainer");
  auto* const grid = new ZolVidLayGrid(outer, "FiltersContainer");
  outer->SetConstraints(grid, Cell(0, 0, 1, 1, 1, 1, 1, 0));
  AddSpacer(outer, 0, 1, 1, {0, 0});
  outer->SetRowWeight(1, 1);

  _noFilterRow = AddRow(grid, "NoFilterRow", 0, 1, nullptr);
  _noFilterRow->SetMainText(Translate("NoFilterDefined"));
  _noFilterRow->SetSecondaryText(Translate("QueryFilter"));
  _noFilterRow->SetSecondaryTextFlag(1);
  _noFilterRow->SetOddColor();
  _filterList = new ZolQelListVid(this, "FilterList");
  // The list occupies the same cell as _noFilterRow. It starts hidden and is shown by AddFilter,
  // which also hides the other row.
  grid->SetConstraints(_filterList, Cell(0, 0, 1, 1, 1, 1, 1, 0));
  _filterList->SetVisibleFlag(0);
  AddAnalyseNotificationCB(_filterList, _filterList->GetRemoveRowNotification(), &Panel::OnFilterRemoved);

  _queryRow = AddRow(grid, "QueryKvoFilter", 1, 1, "I_RetrieveFiltersOn.png");
  _queryRow->SetChangeRowBackgroundVisibility(1);
  _queryRow->SetMainText(Translate("QueryKvoFilter"));
  _queryRow->SetSecondaryTextFlag(0);
  _queryRow->SetMainTextClickableFlag(1);
  // Querying needs a root product, so the row stays hidden until SetProduct shows it, and then
  // only for editing.
  _queryRow->SetVisibleFlag(0);
  AddAnalyseNotificationCB(_queryRow, _queryRow->GetMainTextPressedNotification(), &Panel::OnQuery);
  return outer;
}

// Lays out seven columns by three rows: buttons in columns 1, 3 and 5 of the middle row and
// spacers all around. The weight on column 2 sets Open apart from Ok and Cancel.
ZolVidLayGrid* Panel::BuildButtons(ZolCommand* father)
{
  auto* const grid = new ZolVidLayGrid(father, "ButtonGrid");
  grid->SetColumnWeight(2, 1);
  auto* const background = new ZolVidGPSquare(grid, "ButtonBackground", 0);
  background->SetMinimumDimension({5, 5});
  background->SetColor(ZolVidColor(0.15, 255, ZolVidPalette::First, ZolVidPalette::Second));
  grid->SetConstraints(background, Cell::Filling(0, 0, 7, 3));
  for (const int row : {0, 2}) AddSpacer(grid, 0, row, 7, {10, 10});
  for (const int column : {0, 2, 4, 6}) AddSpacer(grid, column, 1, 1, {10, 10});

  const auto add = [&](const char* name, const char* key, const Cell& cell, auto action) {
    auto* const button = new ZolVidCtlButton(grid, name);
    button->SetLabel(Translate(key));
    button->SetMinimumDimension({70, 0});
    button->SetFontWeight(1);
    grid->SetConstraints(button, cell);
    AddAnalyseNotificationCB(button, button->GetClickNotification(), action);
    return button;
  };
  _openButton = add("CtlBtnOpen", "Open", Cell(1, 1, 1, 1, 0, 1, 1, 0), &Panel::OnOpen);
  // Open becomes available with a root product: SetProduct enables it and Clear disables it again.
  _openButton->SetEnableFlag(0);
  _okButton = add("CtlBtnOk", "Ok", Cell(3, 1, 1, 1, 0, 1, 0, 1), &Panel::OnOk);
  add("CtlBtnCancel", "Cancel", Cell(5, 1, 1, 1, 0, 1, 0, 1), &Panel::OnCancel);
  return grid;
}

void Panel::Show()
{
  ZOL_ENSURE_PTR(_window);
  _window->SetVisibleFlag(1);
}

// ---- what it shows

HRESULT Panel::Clear()
{
  ZOL_CHECK_PTR(_window, return E_UNEXPECTED);
  _productRow->SetVisibleFlag(0);
  ZOL_CHECK_TRUE(SUCCEEDED(_filterList->RemoveAllRows()), return E_UNEXPECTED);
  _noFilterRow->SetVisibleFlag(1);
  _queryRow->SetVisibleFlag(0);
  _noProductRow->SetVisibleFlag(1);
  _openButton->SetEnableFlag(0);
  return S_OK;
}

HRESULT Panel::SetProduct(const ZolUnicodeString& name, const ZolUnicodeString& version)
{
  ZOL_CHECK_PTR(_window, return E_UNEXPECTED);
  _noProductRow->SetVisibleFlag(0);
  if (_isEdited) _queryRow->SetVisibleFlag(1);
  _openButton->SetEnableFlag(1);
  _productRow->SetMainText(name);
  _productRow->SetSecondaryText(version);
  _productRow->SetVisibleFlag(1);
  return S_OK;
}

HRESULT Panel::SetFilterList(const ZolListValZolUnicodeString& names)
{
  ZOL_CHECK_PTR(_window, return E_UNEXPECTED);
  _filterList->RemoveAllRows();
  // For an empty list the placeholder is shown here; otherwise the first AddFilter hides it.
  if (!names.Size()) _noFilterRow->SetVisibleFlag(1);
  for (const ZolUnicodeString& name : names) AddFilter(name);
  return S_OK;
}

HRESULT Panel::AddFilter(const ZolUnicodeString& name)
{
  ZOL_CHECK_PTR(_window, return E_UNEXPECTED);
  _noFilterRow->SetVisibleFlag(0);
  // The name is numbered from the current count: with two rows in the list, the new one is called
  // FilterRow3.
  const ZolString rowName = ZolString("FilterRow") + ZolString(_filterList->GetWidgetCount() + 1);
  auto* const row = new ZolQelRowVid(_filterList, rowName, ZolQelRowVid::Remove);
  row->SetIcon("I_Xqb_Filter.png");
  row->SetMainText(name);
  row->SetSecondaryTextFlag(0);
  row->SetRemoveButtonVisibleFlag(_isEdited);
  ZOL_CHECK_TRUE(SUCCEEDED(_filterList->AddRow(row)), return E_UNEXPECTED);
  _filterList->SetVisibleFlag(1);
  return S_OK;
}

HRESULT Panel::SetOccurrenceState(int state)
{
  static constexpr char Representation[] = "I_QelRepresentation_22x22.png";
  // Indexed by state, so the entries must stay in the order of the state constants, from
  // CanCapture first to IsOutOfReach last. The table is not static because its flags depend on
  // _isEdited of this panel. For consultation, CanCapture is not clickable and no state can be
  // removed.
  const struct {
    const char* text;
    int isClickable;
    int isRemovable;
    const char* icon;
    const char* secondaryText;
  } states[] = {
      {"CaptureContext", _isEdited, 0, "I_Xqb_PickFavoriteContext22x22.png", "NoOccurrenceDefined"},
      {"NoOccurrenceDefined", 0, 0, "I_Xqb_PickFavoriteContextOff.png", nullptr},
      {"CurrentlyInOccurrence", 0, _isEdited, Representation, nullptr},
      {"GoToOccurrence", 1, _isEdited, Representation, nullptr},
      {"OccurrenceDefined", 0, _isEdited, Representation, nullptr},
  };
  ZOL_CHECK_PTR(_occurrenceRow && state >= CanCapture && state <= IsOutOfReach, return E_UNEXPECTED);
  const auto& [text, isClickable, isRemovable, icon, secondaryText] = states[state];
  // The row sends the same signal for capturing and for going to the occurrence, so
  // OnOccurrencePressed needs this flag to tell them apart.
  _captures = state == CanCapture;
  _occurrenceRow->SetMainTextClickableFlag(isClickable);
  _occurrenceRow->SetChangeRowBackgroundVisibility(isClickable);
  _occurrenceRow->SetMainText(Translate(text));
  _occurrenceRow->SetRemoveButtonVisibleFlag(isRemovable);
  _occurrenceRow->SetIcon(icon);
  // The flag is set for each state, as the secondary text of an earlier state would otherwise
  // remain visible.
  _occurrenceRow->SetSecondaryTextFlag(secondaryText != nullptr);
  if (secondaryText) _occurrenceRow->SetSecondaryText(Translate(secondaryText));
  return S_OK;
}

// ---- what the user does

void Panel::Tell(ZolNotification* notification)
{
  if (notification) SendNotification(GetFather(), notification);
}

void Panel::OnProductRemoved(ZolCommand*, ZolNotification*, void*)
{
  // Clearing comes first because the command answers by setting the occurrence row and expects the
  // rest to be empty already. If clearing fails, the command is not told and the product stays in
  // the context.
  if (SUCCEEDED(Clear())) Tell(GetRemoveProductNotification());
}

void Panel::OnOccurrenceRemoved(ZolCommand*, ZolNotification*, void*)
{
  // The button is hidden at once; the command then removes the occurrence and sets the state that
  // fits.
  _occurrenceRow->SetRemoveButtonVisibleFlag(0);
  _occurrenceRow->SetVisibleFlag(1);  // it has hidden itself
  Tell(GetRemoveOccurrenceNotification());
}

void Panel::OnOccurrencePressed(ZolCommand*, ZolNotification*, void*)
{
  Tell(_captures ? GetCaptureNotification() : GetGoToNotification());
}

void Panel::OnFilterRemoved(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const ofList = dynamic_cast<ZolQelListRemoveRowNotification*>(notification);
  auto* const own =
      static_cast<ZolQelFavoriteContextRemoveFilterNotification*>(GetRemoveFilterNotification());
  ZOL_ENSURE_PTR(ofList && own);
  // The index travels inside the notification. The command asks for it later through
  // SendCommandSpecificObject, so it must be stored before Tell.
  own->index = ofList->GetIndex();
  Tell(own);
  // The list drops the removed row by itself, so only the placeholder for an empty list has to be
  // restored.
  if (!_filterList->GetWidgetCount()) _noFilterRow->SetVisibleFlag(1);
}

// Returns the row number itself in the pointer, which must be converted back and never
// dereferenced. Row 0 arrives as a null pointer, so a caller must not take null for a missing row.
// This relies on GetRemoveFilterNotification handing out the same object that OnFilterRemoved
// filled in.
void* Panel::SendCommandSpecificObject(const char* key, ZolNotification*)
{
  ZOL_CHECK_PTR(key, return nullptr);
  if (std::string(key) != "Remove_Index") return nullptr;
  const auto* const removed =
      static_cast<ZolQelFavoriteContextRemoveFilterNotification*>(GetRemoveFilterNotification());
  return removed ? reinterpret_cast<void*>(static_cast<std::intptr_t>(removed->index)) : nullptr;
}
