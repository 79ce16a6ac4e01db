#pragma once
#include <optional>

#include "ZolBaseUnknown.h"
#include "ZolQelRGBA.h"

/** What a filter does to the elements that it does not list. Listing an element does the opposite to it. */
enum ZolQelEditFilterMode : int {
  ZolQelConcealingFilter = 0,  // shows them
  ZolQelDisplayingFilter = 1,  // hides them
  ZolQelOtherFilter = 2
};

/** How a visualization filter draws an element that it lists: as always, or hidden, pale, unpickable, uncut by sections, in
 * a colour of its own. What is hidden has none of the other properties. */
class ZolQelEditFilterVisualization : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelEditFilterVisualization);

public:
  /** Of each property. */
  enum VisualizationModes : int {
    Off = 0,
    On = 1,
    Differs = 2,   // among several elements
    Undefined = 3  // the user has asked for the usual value
  };

  /** The standard visualization: all modes off. */
  ZolQelEditFilterVisualization() = default;
  /** A colour mode other than `Off` needs a colour. */
  ZolQelEditFilterVisualization(int invisibility, int lowLight, int unpickable, int uncut, int colorMode,
                                const ZolQelRGBA* color);

  // Each clears what the new mode excludes.
  void ChangeInvisibilityProperty(int mode);
  void ChangeLowLightProperty(int mode) { Change(lowLight, mode); }
  void ChangeUnpickableProperty(int mode) { Change(unpickable, mode); }
  void ChangeUncutProperty(int mode) { Change(uncut, mode); }
  /** Keeps the colour, which `On` needs. */
  void ChangeRGBAProperty(int mode);
  /** `Off` and `Differs` keep the former colour. */
  void ChangeRGBAProperty(int mode, const ZolQelRGBA& color);
  int GetRGBAProperty() const { return _colorMode; }
  /** Null without one. The value may hold a colour while its mode is off. */
  const ZolQelRGBA* GetRGBAColor() const { return _color ? &*_color : nullptr; }

  bool IsEquivalent(const ZolQelEditFilterVisualization& other) const;
  bool IsInvisibleVisualization() const;
  bool IsStandardVisualization() const;
  /** Whether it can be given to an element. */
  bool IsKnown() const;
  bool IsUnknownPropertyEdited() const;
  // Both keep the colour.
  void SetInvisible() { SetModes(On); }
  void SetStandard() { SetModes(Off); }
  /** The usual value for each property that is `Undefined` in the edited one. */
  void UpdateVisuPropsFromEditedOne(const ZolQelEditFilterVisualization& edited, int filterMode);

  int invisibility = Off, lowLight = Off, unpickable = Off, uncut = Off;

private:
  void Change(int& property, int mode);
  void SetModes(int invisibilityMode);
  bool HasMode(int mode) const;

  int _colorMode = Off;
  std::optional<ZolQelRGBA> _color;
};
