/*
 * Carries the look a user has given to one dimension over to another, and keeps the property
 * toolbar in step with the dimension being made. Capture reads fonts, texts, number format and
 * tolerance into a private record, and Apply writes them to the next dimension as far as the two
 * types agree. The toolbar stays in edition mode for as long as the object lives. Attach, Follow
 * and Forget tell it which dimension it is working on.
 */
#include "ZolDrwToolbarSpy.h"

#include "DimFace.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimType.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwProperties.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolDrwToolbarSpy, Implementation, ZolEventSubscriber, "ZolNull");

/** What the user may have given to a dimension while it is made. */
struct ZolDrwToolbarSpy::Look {
  // Has no default, so it must be set as soon as the record is created. Apply compares it with the
  // type of the target.
  int type;

  // The names of the text fields are pasted into Get and Set calls by the property macro, so a
  // field cannot be renamed on its own.
  ZolUnicodeString FontName, FrameName;
  double FontSize = 0;
  unsigned char Bold = 0, Italic = 0, Underline = 0, Overline = 0, Strikethrough = 0;
  int FontColor = 0;

  int lineRepresentation = 0;
  ZolUnicodeString before, after, upper, lower;  // texts around the value
  ZolUnicodeString format, upperTolerance, lowerTolerance;
  double precision = 0, factor = 1;
  ZolISpecObject_var tolerance;
};

/** The component that gives a dimension its tolerance. */
static constexpr char Tolerance[] = "DimFakeComponent";

// One list serves both reading and writing. A new entry needs a field of the same name in Look,
// and a Get and a Set method of that name in ZolIDrwTextProperties.
#define ZOL_KEPT_PROPERTIES(Property)                                                       \
  Property(FontName) Property(FontSize) Property(Bold) Property(Italic) Property(Underline) \
      Property(Overline) Property(Strikethrough) Property(FontColor) Property(FrameName)

ZolDrwToolbarSpy::ZolDrwToolbarSpy(ZolFrmEditor* editor) : _toolbar(editor)
{
  if (_toolbar) _toolbar->SetWorkMode(ZolDrwTbEdition);
}

// Goes back to creation mode whatever mode was set before the constructor ran.
ZolDrwToolbarSpy::~ZolDrwToolbarSpy()
{
  if (_toolbar) _toolbar->SetWorkMode(ZolDrwTbCreation);
}

// A missing face gives a missing format, so callers need only one test.
static DimFormat_var GetFormat(const DimFace_var& face)
{
  DimFormat_var format;
  if (face) face->GetFormat(DimFormat::Main, format);
  return format;
}

void ZolDrwToolbarSpy::Capture(const ZolIDrwDimDimension_var& dimension)
{
  // The old record goes first, so a dimension without text properties leaves nothing behind and
  // Apply then does nothing.
  _look = nullptr;
  const ZolIDrwTextProperties_var text = dimension;
  if (!text) return;
  _look = std::make_unique<Look>();
  _look->type = dimension->GetDimType();
#define ZOL_GET(Name) text->Get##Name(_look->Name);
  ZOL_KEPT_PROPERTIES(ZOL_GET)
#undef ZOL_GET
  if (const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension))
    _look->lineRepresentation = line->GetRepresentation();
  const DimFace_var face = ZolGetMainFace(dimension);
  if (face) face->GetAssociatedTexts(_look->before, _look->after, _look->upper, _look->lower);
  const DimFormat_var format = GetFormat(face);
  // Without a format the record is still usable: the font, the line and the surrounding texts have
  // been read by now.
  if (!format) return;
  format->GetLabel(_look->format);
  format->GetNumbers(_look->precision, _look->factor);
  if (const ZolIDrwDimToleranceAlphaNum_var tolerance = format)
    tolerance->GetTexts(_look->upperTolerance, _look->lowerTolerance);
  if (const ZolISpecObject_var feature = dimension)
    _look->tolerance = ZolTake(feature->GetComponent(Tolerance));
}

void ZolDrwToolbarSpy::Apply(const ZolIDrwDimDimension_var& dimension)
{
  if (!_look || !dimension) return;
  const DimFace_var face = ZolGetMainFace(dimension);
  // Written before the style test below, so the surrounding texts are carried over even between
  // types that share no style.
  if (face) face->SetAssociatedTexts(_look->before, _look->after, _look->upper, _look->lower);
  const int type = dimension->GetDimType();
  const ZolString repository = Zol2DbSettingsToolbox::GetRepositoryName(dimension);
  const bool keepsStyle = ZolReadSetting(repository, "DrwStyleCreation", 0) == 1;
  // With the setting at 1, a dimension of another style type keeps its own fonts, line and format.
  if (keepsStyle && !ZolDrwQDimUIServices::IsSameStyleType(type, _look->type)) return;

  if (const ZolIDrwTextProperties_var text = dimension) {
#define ZOL_SET(Name) text->Set##Name(_look->Name);
    ZOL_KEPT_PROPERTIES(ZOL_SET)
#undef ZOL_SET
  }
  if (const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension))
    line->SetRepresentation(_look->lineRepresentation);
  if (const DimFormat_var format = GetFormat(face)) {
    format->SetNumbers(_look->precision, _look->factor);
    if (const ZolIDrwDimToleranceAlphaNum_var tolerance = format)
      tolerance->SetTexts(_look->upperTolerance, _look->lowerTolerance);
    const ZolISpecObject_var feature = dimension;
    // The tolerance is set only if the captured dimension had one; otherwise the target keeps its
    // own.
    if (feature && _look->tolerance) feature->SetComponent(Tolerance, _look->tolerance);
    // Lengths and angles have other units.
    if ((type == ZolDrwDimAngle) == (_look->type == ZolDrwDimAngle)) format->SetLabel(_look->format);
  }
  // Comes after the last change, so that one refresh shows them together, and the toolbar then
  // reads the final state.
  if (const ZolIDrwProperties_var properties = dimension) properties->Refresh(0);
  if (_toolbar) _toolbar->Update(0);
}

// Prepares the toolbar for a new dimension: the style type is set before the text properties are
// applied, and the dimension becomes the current element last. A member of a system does not raise
// the edition flag.
void ZolDrwToolbarSpy::Attach(const ZolIDrwDimDimension_var& dimension, Kind kind)
{
  if (!_toolbar || !dimension) return;
  if (kind != InSystem) _toolbar->SetEditionFlag(1);
  ZolDrwQDimUIServices::SetStyleType(_toolbar, dimension->GetDimType(), ZolDrwDimModeSingle);
  if (_toolbar->IsActive()) _toolbar->ApplyTextProperties(dimension->GetImpl(), 0, 1);
  Follow(dimension);
}

void ZolDrwToolbarSpy::Follow(const ZolIDrwDimDimension_var& dimension)
{
  if (_toolbar && dimension) _toolbar->SetCurrentElement(dimension->GetImpl(), 1);
}

void ZolDrwToolbarSpy::Forget(const ZolIDrwDimDimension_var& dimension)
{
  if (_toolbar && dimension) _toolbar->RemoveElement(dimension->GetImpl(), 1);
}
