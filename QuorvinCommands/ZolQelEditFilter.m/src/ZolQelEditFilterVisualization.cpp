/*
 * Holds the display properties of an element as modes: On, Off, Differs for rows that disagree,
 * and Undefined for a property to be reset. The Change methods keep hidden and the other
 * properties from being on together, while code that assigns the public fields has to see to that
 * itself. Switching the colour off leaves the colour itself in place.
 */
#include "ZolQelEditFilterVisualization.h"

ZOL_REGISTER(ZolQelEditFilterVisualization, Implementation, ZolBaseUnknown, "ZolNull");

typedef ZolQelEditFilterVisualization Visualization;

Visualization::ZolQelEditFilterVisualization(int invisibility, int lowLight, int unpickable, int uncut,
                                             int colorMode, const ZolQelRGBA* color)
    : invisibility(invisibility),
      lowLight(lowLight),
      unpickable(unpickable),
      uncut(uncut),
      _colorMode(colorMode)
{
  // A colour mode other than Off is expected to come with a colour. The modes are taken as given,
  // without the exclusion that the Change methods apply.
  if (color)
    _color = *color;
  else if (colorMode != Off)
    ZOL_CHECK_PTR(color, return );
}

void Visualization::ChangeInvisibilityProperty(int mode)
{
  invisibility = mode;
  if (mode == On) lowLight = unpickable = uncut = _colorMode = Off;
}

// On makes the element visible, since a hidden one has no other property; the remaining modes
// leave the visibility alone.
void Visualization::Change(int& property, int mode)
{
  property = mode;
  if (mode == On) invisibility = Off;
}

void Visualization::ChangeRGBAProperty(int mode)
{
  Change(_colorMode, mode);
  if (mode == On) ZOL_CHECK_PTR(GetRGBAColor(), return );
}

void Visualization::ChangeRGBAProperty(int mode, const ZolQelRGBA& color)
{
  Change(_colorMode, mode);
  // With Off or Differs the given colour is ignored and the one held stays.
  if (mode == On || mode == Undefined) _color = ZolQelRGBA(color);  // it may be the one held
}

bool Visualization::IsEquivalent(const ZolQelEditFilterVisualization& other) const
{
  if (invisibility != other.invisibility || lowLight != other.lowLight || unpickable != other.unpickable ||
      uncut != other.uncut || _colorMode != other._colorMode)
    return false;
  // Colours count only while they are on; one left over from before does not make two
  // visualizations differ.
  return _colorMode != On || (_color && other._color && *_color == *other._color);
}

bool Visualization::IsInvisibleVisualization() const
{
  return invisibility == On && lowLight == Off && unpickable == Off && uncut == Off && _colorMode == Off;
}

bool Visualization::IsStandardVisualization() const
{
  return invisibility == Off && lowLight == Off && unpickable == Off && uncut == Off && _colorMode == Off;
}

bool Visualization::HasMode(int mode) const
{
  return invisibility == mode || lowLight == mode || unpickable == mode || uncut == mode ||
         _colorMode == mode;
}

bool Visualization::IsKnown() const { return !HasMode(Differs) && !HasMode(Undefined); }
bool Visualization::IsUnknownPropertyEdited() const { return HasMode(Undefined); }

void Visualization::SetModes(int invisibilityMode)
{
  invisibility = invisibilityMode;
  lowLight = unpickable = uncut = _colorMode = Off;
}

void Visualization::UpdateVisuPropsFromEditedOne(const ZolQelEditFilterVisualization& edited, int filterMode)
{
  // An undefined visibility becomes what the filter is for, hidden in a concealing filter and
  // shown in a displaying one. Properties that are not Undefined keep the element's own value.
  if (edited.invisibility == Undefined) invisibility = filterMode == ZolQelConcealingFilter ? On : Off;
  if (edited.lowLight == Undefined) lowLight = Off;
  if (edited.unpickable == Undefined) unpickable = Off;
  if (edited.uncut == Undefined) uncut = Off;
  if (edited._colorMode == Undefined) _colorMode = Off;
}
