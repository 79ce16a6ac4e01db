// The texts of the table under creation, as if it were one text for all cells.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableDimensionProxy.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozTolerances.h"

// Both have the failure bit clear, so SUCCEEDED is true for them. A caller that wants to know
// whether it got a value has to compare with S_OK.
constexpr HRESULT DoesNotApply = 0x40201, HasSeveralValues = 0x40202;

// Presents the bands as a single text. Reading gives a value when the bands agree, and writing
// goes to all bands. Font name, size, bold and italic are written through Change, which measures
// the cells again and may refuse; underline, overline and strikethrough are written straight into
// the model.
class ZolEZolQelTableLightModelDrwTextProperties : public ZolDrwExtITextProperties {
  ZOL_CLASS(ZolEZolQelTableLightModelDrwTextProperties);
  typedef ZolQelTableLightModel LightModel;
  typedef LightModel::Band Band;

public:
  // A band without cells has no say in these four.
  HRESULT GetFontName(ZolUnicodeString& name) override
  {
    return Get(&LightModel::GetCellTextFont, name, true);
  }
  HRESULT GetFontSize(double& size) override { return Get(&LightModel::GetCellTextSize, size, true); }
  HRESULT GetBold(unsigned char& on) override { return Get(&LightModel::GetCellTextBold, on, true); }
  HRESULT GetItalic(unsigned char& on) override { return Get(&LightModel::GetCellTextItalic, on, true); }
  HRESULT SetFontName(const ZolUnicodeString& name) override
  {
    return Change(&LightModel::SetCellTextFont, name);
  }
  HRESULT SetFontSize(const double& size) override { return Change(&LightModel::SetCellTextSize, size); }
  HRESULT SetBold(const unsigned char& on) override { return Change(&LightModel::SetCellTextBold, on); }
  HRESULT SetItalic(const unsigned char& on) override { return Change(&LightModel::SetCellTextItalic, on); }

  // Underline and overline share one value per band, so both pairs go through GetLine and SetLine
  // with the kind of line they stand for.
  HRESULT GetUnderline(unsigned char& on) override { return GetLine(ZolTableUnderline, on); }
  HRESULT SetUnderline(const unsigned char& on) override { return SetLine(ZolTableUnderline, on); }
  HRESULT GetOverline(unsigned char& on) override { return GetLine(ZolTableOverline, on); }
  HRESULT SetOverline(const unsigned char& on) override { return SetLine(ZolTableOverline, on); }
  HRESULT GetStrikethrough(unsigned char& on) override
  {
    // With false, a band without cells counts too: its setting alone can lead to HasSeveralValues.
    return Get(&LightModel::GetCellTextStrikeThrough, on, false);
  }
  HRESULT SetStrikethrough(const unsigned char& on) override
  {
    for (const Band band : LightModel::Bands) Model().SetCellTextStrikeThrough(band, on);
    return S_OK;
  }

  HRESULT GetAnchorPoint(ZolDrwAnchorPoint& anchor) override
  {
    // The anchor is written even though the result is not S_OK.
    return anchor = Model().GetAnchorPoint(), DoesNotApply;
  }
  HRESULT SetAnchorPoint(const ZolDrwAnchorPoint& anchor) override { return Model().SetAnchorPoint(anchor); }

private:
  LightModel& Model() { return *LightModel::Find(this); }

  template <class Getter, class Value>
  HRESULT Get(Getter get, Value& value, bool onlyWithCells);
  HRESULT GetLine(ZolQelTableUnderOverline line, unsigned char& on);
  HRESULT SetLine(ZolQelTableUnderOverline line, unsigned char on);

  /** Of all bands. The cells are made to fit, and the table keeps the length that it is bound to: what does not go into
   * it is refused. */
  template <class Setter, class Value>
  HRESULT Change(Setter set, const Value& value);
  /** The sizes by the style, with the font that the toolbar shows for this table. */
  static HRESULT MeasureAnew();
  /** E_INVALIDARG when the lines that the user wants do not go into the length. */
  HRESULT FindSizesForLength(int& possible, ZolRawColldouble& sizes);
  HRESULT FillLength(int possible, ZolRawColldouble& sizes);
  HRESULT TellNewSize();
};
ZOL_REGISTER(ZolEZolQelTableLightModelDrwTextProperties, CodeExtension, ZolIDrwTextProperties,
             "ZolQelTableLightModel");
ZOL_BOA(ZolIDrwTextProperties, ZolEZolQelTableLightModelDrwTextProperties);

// ---- reading

static bool IsSame(double a, double b)
{
  // The flags of type unsigned char come here as well, by conversion to double.
  return std::abs(a - b) <= ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
}
static bool IsSame(const ZolUnicodeString& a, const ZolUnicodeString& b) { return a == b; }

// Compares the four edge bands with the body. If the body has size 3.5 and the top band 5, the
// result is HasSeveralValues and the output is left alone; if the top band has no cells and
// onlyWithCells is set, it is passed over and 3.5 is returned.
template <class Getter, class Value>
HRESULT ZolEZolQelTableLightModelDrwTextProperties::Get(Getter get, Value& value, bool onlyWithCells)
{
  Value ofBody{};
  (Model().*get)(LightModel::Other, ofBody);
  for (const Band band : {LightModel::Top, LightModel::Bottom, LightModel::Left, LightModel::Right}) {
    Value ofBand{};
    (Model().*get)(band, ofBand);
    if ((!onlyWithCells || Model().GetNumberIn(band) > 0) && !IsSame(ofBand, ofBody)) return HasSeveralValues;
  }
  return value = ofBody, S_OK;
}

// When all bands agree on overline, asking for underline gives 0 and asking for overline gives 1.
HRESULT ZolEZolQelTableLightModelDrwTextProperties::GetLine(ZolQelTableUnderOverline line, unsigned char& on)
{
  ZolQelTableUnderOverline common;
  const HRESULT result = Get(&LightModel::GetCellTextUnderOverline, common, false);
  // In the other case Get has not written the common value, which has no initial value either, so
  // it must not be read.
  if (result == S_OK) on = common == line;
  return result;
}

// ---- changes

HRESULT ZolEZolQelTableLightModelDrwTextProperties::SetLine(ZolQelTableUnderOverline line, unsigned char on)
{
  // Switching on replaces whatever line the band had. Switching off clears just the bands that
  // have this very line: an overlined band stays overlined when underline is switched off.
  for (const Band band : LightModel::Bands) {
    ZolQelTableUnderOverline known = ZolTableNoLine;
    Model().GetCellTextUnderOverline(band, known);
    if (on || known == line) Model().SetCellTextUnderOverline(band, on ? line : ZolTableNoLine);
  }
  return S_OK;
}

// Sets the value in all bands, measures, and for a bound table checks that the lines still go into
// the length. Then the cells are fitted, and a bound table is stretched to its length again.
template <class Setter, class Value>
HRESULT ZolEZolQelTableLightModelDrwTextProperties::Change(Setter set, const Value& value)
{
  const bool isBound = Model().GetDimensionConstraintMode() != ZolTableSizeFree;
  // A copy of the entire model, because the setter has changed several bands by the time the
  // length is found too short.
  const LightModel before = Model();
  for (const Band band : LightModel::Bands)
    if (FAILED((Model().*set)(band, value))) return E_UNEXPECTED;
  // Must come before FindSizesForLength, which reads the sizes that the proxy has computed.
  ZOL_CHECK_TRUE(SUCCEEDED(MeasureAnew()), return E_UNEXPECTED);
  int possible = 0;
  ZolRawColldouble sizes;
  if (const HRESULT result = isBound ? FindSizesForLength(possible, sizes) : S_OK; FAILED(result)) {
    // Restoring the model is not enough: the proxy still holds the sizes for the refused value, so
    // they are measured again with the old one.
    Model() = before;
    MeasureAnew();
    return result;
  }
  if (FAILED(Model().FitCellsToTexts()) || FAILED(TellNewSize())) return E_UNEXPECTED;
  return isBound ? FillLength(possible, sizes) : S_OK;
}

// The toolbar is updated first because the sizes depend on the font it shows. Without a toolbar
// the proxy computes all the same.
HRESULT ZolEZolQelTableLightModelDrwTextProperties::MeasureAnew()
{
  if (const ZolIDrwPropTBManager_var toolbar = ZolFrmEditor::GetCurrentEditor()) toolbar->Update();
  return ZolQelTableDimensionProxy::GetProxy()->ComputeConfigurations();
}

// Gives the largest number of lines that the length takes, and the sizes of the lines that the
// table will really have.
HRESULT ZolEZolQelTableLightModelDrwTextProperties::FindSizesForLength(int& possible, ZolRawColldouble& sizes)
{
  const bool inRows = Model().GetDimensionConstraintMode() == ZolTableHeightFixed;
  ZolQelTableCreationToolbox::GetNbOfCellsForLength(
      ZolFrmEditor::GetCurrentEditor(), Model().GetConstraintDimension(),
      inRows ? ZolTableRowsFixed : ZolTableColumnsFixed, possible);
  if (possible <= 0) return E_INVALIDARG;
  int count = possible;
  // If the user left the number free, the table takes as many lines as possible. Otherwise the
  // user's number stands: with room for 8, a wish for 5 gives 5 sizes, and a wish for 10 is
  // refused.
  if (Model().GetUserConstraintMode() != ZolTableFree) {
    count = (inRows ? Model().GetRows() : Model().GetColumns()).GetNumber();
    if (possible < count) return E_INVALIDARG;
  }
  ZolRawColldouble others;
  const ZolQelTableDimensionProxy* const proxy = ZolQelTableDimensionProxy::GetProxy();
  // Only the bound direction matters here, so the other one is asked for a single line and its
  // size is dropped.
  return inRows ? proxy->GetCellSizes(count, 1, sizes, others) : proxy->GetCellSizes(1, count, others, sizes);
}

// Stretches the sizes to the bound length and writes them together with the present sizes of the
// other direction, which keeps its measure.
HRESULT ZolEZolQelTableLightModelDrwTextProperties::FillLength(int possible, ZolRawColldouble& sizes)
{
  const ZolIDrwTable_var table = this;
  const ZolIDrwTableModel_var lines = this;
  if (FAILED(ZolQelTableCreationToolbox::StretchSizesToLength(Model().GetConstraintDimension(), sizes)))
    return E_UNEXPECTED;
  ZolRawColldouble others;
  HRESULT result;
  if (Model().GetDimensionConstraintMode() == ZolTableHeightFixed) {
    // The number is set before the sizes, so that the table has as many rows as there are heights
    // to set.
    table->SetNumberOfRows(sizes.Size());
    lines->GetColumnWidths(others);
    result = ZolQelTableCreationToolbox::SetCellSizes(table, sizes, others);
  } else {
    table->SetNumberOfColumns(sizes.Size());
    lines->GetRowHeights(others);
    result = ZolQelTableCreationToolbox::SetCellSizes(table, others, sizes);
  }
  // The limit that Add in the table extension compares with; it has changed along with the text.
  if (FAILED(result) || FAILED(Model().SetMaxPossibleCells(possible))) return E_UNEXPECTED;
  return TellNewSize();
}

// Redraws the table, then informs the observers. For a bound table Change gets here twice, once
// after fitting and once after stretching.
HRESULT ZolEZolQelTableLightModelDrwTextProperties::TellNewSize()
{
  ZolDfsVisuEventsToolbox::DispatchModify(ZolIDrwTable_var(this));
  return ZolIQelLightTableModelObservable_var(this)->NotifyDimensionChange();
}
