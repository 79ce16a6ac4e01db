#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

class ZolFrmEditor;

/** Which editor's settings are read. */
enum ZolQelSettingsLocation : int {
  ZolQelSettingsDrafting = 0,
  ZolQelSettingsLayout = 1,
  ZolQelSettings3DAnnotation = 2,
  ZolQelSettingsOther = 3,
};

/** Settings by location. A reader answers S_OK when it has read the key; else it fails, and the variable keeps the default
 * that the caller has put there. */
class ZolQelSettingsToolbox {
public:
  /** Of the UI-active object; drafting without an editor. */
  static ZolQelSettingsLocation GetSettingLocationFromEditor(ZolFrmEditor* editor);
  /** Of the document that holds the object. */
  static ZolQelSettingsLocation GetSettingsLocation(const ZolBaseUnknown_var& object);
  static ZolString GetRepositoryName(ZolQelSettingsLocation location);
  /** The repository in which panels remember their values. */
  static ZolString GetSessionName(ZolQelSettingsLocation location);

  static HRESULT ReadIntSetting(ZolQelSettingsLocation location, const ZolString& key, int& value);
  static HRESULT ReadDoubleSetting(ZolQelSettingsLocation location, const ZolString& key, double& value);

  static HRESULT ReadHandleZoom(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadHandleRefSize(ZolQelSettingsLocation location, double& value);
  /** In percent. */
  static HRESULT ReadHandleTransparency(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimSketcherMode(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimSnapOnGrid(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimSnapBetSymbols(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimMoveSubPart(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimDetectChamfer(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDimForce2D(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadDim3DAssocMode(ZolQelSettingsLocation location, int& value);
  /** In millimetres and degrees. */
  static HRESULT ReadLineUpBaseOffsetLength(ZolQelSettingsLocation location, double& value);
  static HRESULT ReadLineUpBaseOffsetAngle(ZolQelSettingsLocation location, double& value);
  static HRESULT ReadLineUpOffsetLength(ZolQelSettingsLocation location, double& value);
  static HRESULT ReadLineUpOffsetAngle(ZolQelSettingsLocation location, double& value);
  static HRESULT ReadLineUpStackValue(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadLineUpCumulValue(ZolQelSettingsLocation location, int& value);
  static HRESULT ReadLineUpAutoFunnel(ZolQelSettingsLocation location, int& value);
};

class Zol2DbSettingsToolbox {
public:
  /** The setting repository of the object's document. */
  static ZolString GetRepositoryName(const ZolBaseUnknown_var& object);
};
