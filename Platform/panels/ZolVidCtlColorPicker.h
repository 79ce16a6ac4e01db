/*
 * Holds the state of colour pickers: a colour with two flags that tell whether it is defined, and
 * for the composite picker also which parts are shown. The setters only store values; they
 * announce nothing and do not touch each other's fields.
 */
#pragma once
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

/** The user chooses a colour here. Colour and transparency may be undefined, when the chosen objects differ. */
class ZolVidCtlColorPicker : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlColorPicker);

public:
  using ZolVidCtl::ZolVidCtl;

  void SetRGBAColor(const ZolVidRGBA& color) { _color = color; }
  const ZolVidRGBA& GetRGBAColor() const { return _color; }
  /* Independent of the stored colour: setting the flag leaves _color as it was, and SetRGBAColor
     does not reset the flag. A caller that passes from mixed to definite colours has to set both. */
  void SetUndefinedFlag(int undefined) { _undefined = undefined; }
  int GetUndefinedFlag() const { return _undefined; }
  /* Apart from the flag above, because objects can agree in colour and still differ in
     transparency. */
  void SetUndefinedTransparencyFlag(int undefined) { _undefinedTransparency = undefined; }
  int GetUndefinedTransparencyFlag() const { return _undefinedTransparency; }

private:
  ZolVidRGBA _color;
  int _undefined = 0;
  int _undefinedTransparency = 0;
};

/** A colour picker made of several parts, which can be shown or not. */
class ZolVidCtlColorCompositePicker : public ZolVidCtlColorPicker {
  ZOL_CLASS(ZolVidCtlColorCompositePicker);

public:
  using ZolVidCtlColorPicker::ZolVidCtlColorPicker;
  static ZolVidCtlColorCompositePicker* CreateColorPicker(ZolCommand* father, const ZolString& name,
                                                          const ZolString& pickers, const ZolString& style,
                                                          int);

  /* Replaces the parts given at creation. The style has no such setter: it comes from
     CreateColorPicker, and a picker made by a constructor keeps an empty one. */
  void SetColorPickers(const ZolString& pickers) { _pickers = pickers; }
  const ZolString& GetColorPickers() const { return _pickers; }
  const ZolString& GetPickerStyle() const { return _style; }
  void SetShowReferenceColorFlag(int show) { _showReferenceColor = show; }
  int GetShowReferenceColorFlag() const { return _showReferenceColor; }
  void SetShowHexEditorFlag(int show) { _showHexEditor = show; }
  int GetShowHexEditorFlag() const { return _showHexEditor; }
  void SetShowAlphaEditorFlag(int show) { _showAlphaEditor = show; }
  int GetShowAlphaEditorFlag() const { return _showAlphaEditor; }
  void SetShowUnsetColorAndAlphaButtonsFlag(int show) { _showUnsetButtons = show; }
  int GetShowUnsetColorAndAlphaButtonsFlag() const { return _showUnsetButtons; }
  void SetShowCustomColors(int show) { _showCustomColors = show; }
  int GetShowCustomColors() const { return _showCustomColors; }

private:
  ZolString _pickers, _style;
  int _showReferenceColor = 0;
  int _showHexEditor = 0;
  int _showAlphaEditor = 0;
  int _showUnsetButtons = 0;
  int _showCustomColors = 0;
};
