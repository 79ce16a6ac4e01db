#pragma once
#include <functional>

#include "ZolBaseUnknown.h"
#include "ZolIDrwAnnFrame.h"
#include "ZolUnicodeString.h"

class ZolVisPropertiesValues;
ZOL_FORWARD(ZolIDrwTextProperties);

/**
 * What tests do to annotations that no command does: play the user outside the text panel, and set what the model
 * answers. Acts of the user are turns of the engine; everything lasts until the next reset.
 */
class ZolAnnotationDriver {
public:
  static void Reset();

  // ---- the user
  /** A selection made in the viewer, in caret positions. */
  static HRESULT SelectText(ZolBaseUnknown* text, int start, int end);
  /** From the toolbar, in place of the current sub-string. */
  static HRESULT InsertSymbol(ZolBaseUnknown* text, const ZolUnicodeString& tag);
  static HRESULT InsertLink(ZolBaseUnknown* text, ZolIVrnParm* parameter);
  static HRESULT SelectCells(ZolBaseUnknown* table, int row, int column, int row2, int column2);

  // ---- the user at the properties toolbar of the current editor
  /** While it is inactive, commands get nothing from it. */
  static void ActivateToolbar(int active = 1);
  /** Changes the edited annotation; without one, what new annotations get. */
  static void ChooseText(const std::function<void(ZolIDrwTextProperties&)>& choose);
  static void ChooseGraphics(const ZolVisPropertiesValues& values);

  // ---- the standard and its styles
  static void SetStandardName(const ZolUnicodeString& name);
  /** As of ZolDftStandardToolbox. */
  static void SetStandardKind(int kind);
  static void SetStandardParameter(const ZolString& key, const ZolUnicodeString& value);
  /** Of the current style of a type; an empty value removes the parameter. */
  static void SetStyleParameter(const ZolString& type, const ZolString& key, const ZolUnicodeString& value);
  static void SetStyleParameter(const ZolString& type, const ZolString& key, double value);
  static void SetStyleVersion(const ZolString& type, int version);
  /** Whether panels start from the style's values. */
  static void SetStyleFlag(int flag);
  static void AddStyle(const ZolString& type, const ZolUnicodeString& name);
  static void RemoveWeldingSymbol(const ZolUnicodeString& name);

  // ---- what the model answers
  static void SetFrameSize(const ZolDrwFrameDescription& size);
  static void SetCellsMaxNumber(int number);
  /** The object can be shown by links, but links to it are not associative. */
  static void SetNotAssociative(ZolBaseUnknown* object);
  /** Why the target of a parameter link cannot be reached: see ZolIDrwParmLink. */
  static void SetLinkStatus(ZolBaseUnknown* link, int status);
  /** The welding shows a 3D weld, whose status is as of a parameter link. */
  static void AssociateWelding(ZolBaseUnknown* welding, ZolBaseUnknown* weld, int status = 0);
  /** The curve belongs to a 3D weld. */
  static void SetRelatedTo3DWeld(ZolBaseUnknown* curve);
  /** An item of ZolWeldingObject that the standard does not use. */
  static void SetWeldingItemUnused(ZolBaseUnknown* welding, int item, int number = 0);
};
