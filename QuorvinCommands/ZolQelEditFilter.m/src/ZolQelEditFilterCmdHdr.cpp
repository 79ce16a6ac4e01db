/*
 * Holds the static table that describes the edit filter's buttons, and the command headers that
 * put such a button on a bar. A header stores no state of the edited elements: when it is started,
 * updated or asked for its icon or help, it fetches the current visualization and filter mode from
 * its command. The mode read from these is an index into the button's options, and the option
 * found there is what the command executes. The RGBA header adds the colour itself, for its icon
 * and for callers that ask for it.
 */
#include "ZolQelEditFilterCmdHdr.h"

#include "ZolMsgCatalog.h"
#include "ZolUserTurn.h"

ZOL_REGISTER(ZolQelEditFilterCmdHdr, Implementation, ZolCommandHeader, "ZolNull");
ZOL_REGISTER(ZolQelEditFilterCmdRGBAHdr, Implementation, ZolCommandHeader, "ZolNull");

static constexpr char Catalog[] = "ZolQelEditFilterCmdHdr";

// ---- the buttons

const std::vector<ZolEditFilterButton>& ZolEditFilterButton::GetAll()
{
  typedef ZolQelEditFilterCmd Cmd;
// The mode returned here indexes the options of the same row, so their order must follow the
// values of the visualization modes. Rows with nullptr have no mode to read.
#define MODE(member) [](const Visualization& v) { return v.member; }
  // clang-format off
  static const std::vector<ZolEditFilterButton> all = {
      // header                          attribute          property                 options                                                  icon
      {"ZolQelEditFilterVisibilityHdr",  Cmd::Visibility,   MODE(invisibility),      {"Standard", "Invisible", "VisibilityUndefined"},        "I_Xqb_Mask"},
      {"ZolQelEditFilterLowIntHdr",      Cmd::LowIntensity, MODE(lowLight),          {"NormalLight", "LowIntensified", "IntensityUndefined"}, "I_Xqb_LowIntensified"},
      {"ZolQelEditFilterPickNoPickHdr",  Cmd::Pick,         MODE(unpickable),        {"Pickable", "Unpickable", "PickUndefined"},             "I_Xqb_Unpickable"},
      {"ZolQelEditFilterCutUncutHdr",    Cmd::Cut,          MODE(uncut),             {"Cut", "Uncut", "CutUndefined"},                        "I_Xqb_Uncut"},
      {"ZolQelEditFilterColorPickerHdr", Cmd::Color,        nullptr,                 {"ColorPicker"},                                         "I_Xqb_ColorChooser"},
      {RGBA,                             Cmd::Color,        MODE(GetRGBAProperty()), {"RGBA", "NoRGBA", "RGBAUndefined"},                     "I_RGBA_Off"},
      {SelectAll,                        0,                 nullptr,                 {"SelectAll"},                                           "I_SelectAllAnnotations"},
  };
  // clang-format on
#undef MODE
  return all;
}

ZolString ZolEditFilterButton::GetIcon(ZolQelEditFilterMode filterMode) const
{
  return IsVisibility() && filterMode != ZolQelConcealingFilter ? "I_Xqb_Display" : icon;
}

// ---- their headers

ZolQelEditFilterCmdHdr::ZolQelEditFilterCmdHdr(const ZolEditFilterButton& button,
                                               ZolQelEditFilterCmd* command)
    : ZolCommandHeader(button.header, "NotUsed"), _button(button), _command(command)
{
  ZOL_ENSURE_PTR(command);
}

std::optional<ZolQelEditFilterCmdHdr::Edited> ZolQelEditFilterCmdHdr::GetEdited() const
{
  const auto* const command = ZolSysDynamicCast<ZolQelEditFilterCmd>(_command.Get());
  ZOL_CHECK_PTR(command, return std::nullopt);
  Edited edited;
  command->GetCurrentVisuMode(edited.visualization);
  command->GetFilterMode(edited.filterMode);
  return edited;
}

int ZolQelEditFilterCmdHdr::GetMode(const Edited& edited) const
{
  // A button without a mode counts as 0, so Start sends its single option, such as "SelectAll".
  return _button.getMode ? _button.getMode(edited.visualization) : 0;
}

HRESULT ZolQelEditFilterCmdHdr::Start()
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited) return E_UNEXPECTED;
  const int mode = GetMode(*edited);
  const ZolUserTurn turn;
  // A mode beyond the options is sent as an empty string instead of being used as an index.
  ZolSysDynamicCast<ZolQelEditFilterCmd>(_command.Get())
      ->Execute(mode < int(std::size(_button.options)) ? _button.options[mode] : "");
  return S_OK;
}

void ZolQelEditFilterCmdHdr::UpdateState()
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited || !_button.getMode) return;
  // Outside a concealing filter the visibility button is pressed when the edited elements look
  // standard; in the other cases a button is pressed when its own property is On.
  const bool isPressed = _button.IsVisibility() && edited->filterMode != ZolQelConcealingFilter
                             ? edited->visualization.IsStandardVisualization()
                             : GetMode(*edited) == ZolQelEditFilterVisualization::On;
  SetCmdState(isPressed ? 3 : 0);
}

ZolUnicodeString ZolQelEditFilterCmdHdr::GetHelp() const
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited || _button.attribute == ZolQelEditFilterCmd::Color) return "";
  ZolString key = GetID() + ".Help";
  if (_button.getMode) {
    constexpr const char* States[] = {"Activated", "Deactivated", "Undefined"};
    int state = GetMode(*edited);
    // A mode without a text of its own gets no help, which also keeps the index below within
    // States.
    if (state >= int(std::size(States))) return "";
    const bool isDisplaying = edited->filterMode != ZolQelConcealingFilter;
    if (_button.IsVisibility()) key += isDisplaying ? ".Displaying" : ".Concealing";
    // When displaying, the text depends on whether the look is standard: true becomes 1, so the
    // key ends in ".Help.Displaying.Deactivated", and false becomes 0, "Activated". Differing
    // elements keep their own state.
    if (_button.IsVisibility() && isDisplaying && state != ZolQelEditFilterVisualization::Differs)
      state = edited->visualization.IsStandardVisualization();
    key += ZolString(".") + States[state];
  }
  return ZolMsgCatalog::BuildMessage(Catalog, key);
}

ZolString ZolQelEditFilterCmdHdr::GetIconName() const
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited) return "";
  const ZolString icon = _button.GetIcon(edited->filterMode);
  // Elements that disagree get a second picture, for example "I_Xqb_UncutUnknown", so each icon
  // with a mode needs a variant of that name.
  return GetMode(*edited) == ZolQelEditFilterVisualization::Differs ? icon + "Unknown" : icon;
}

ZolString ZolQelEditFilterCmdHdr::GetResourceFile(int level) const
{
  // Level 0 is the file of these headers; higher levels are passed to the base class shifted by
  // one, so level 1 asks for its level 0.
  return level > 0 ? ZolCommandHeader::GetResourceFile(level - 1) : Catalog;
}

// ---- the colour

bool ZolQelEditFilterCmdRGBAHdr::HasColor() const
{
  const std::optional<Edited> edited = IsAvailable() ? GetEdited() : std::nullopt;
  return edited && edited->visualization.GetRGBAColor();
}

HRESULT ZolQelEditFilterCmdRGBAHdr::GetColor(ZolQelRGBA& color) const
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited || !edited->visualization.GetRGBAColor()) return E_UNEXPECTED;
  color = *edited->visualization.GetRGBAColor();
  return S_OK;
}

ZolString ZolQelEditFilterCmdRGBAHdr::GetIconName() const
{
  const std::optional<Edited> edited = GetEdited();
  if (!edited) return "";
  if (edited->visualization.GetRGBAProperty() != ZolQelEditFilterVisualization::On) return "I_RGBA_Off";
  const ZolQelRGBA* const color = edited->visualization.GetRGBAColor();
  // A property that is On without a colour still gets the general icon; the alpha icon needs a
  // colour that defines transparency alone.
  return color && color->IsAlphaOnly() ? "I_ALPHA_On" : "I_RGBA_On";
}
