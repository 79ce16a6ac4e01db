#include "ZolQelSettingsToolbox.h"

#include "ZolFrmEditor.h"
#include "ZolIDrawing.h"
#include "ZolIPrtPart.h"
#include "ZolISpecObject.h"
#include "ZolITrelvin.h"
#include "ZolNeighboursDriver.h"
#include "ZolSettingRepository.h"

// Handle zoom and transparency are not shipped: their readers have defaults of their own.
static int ShipSettings()
{
  for (const char* key : {"DimSnapOnGrid", "DimMoveSubPart"}) ZolRepositories::Ship(key, 0);
  for (const char* key : {"DimSnapBetSymbols", "DimDetectChamfer"}) ZolRepositories::Ship(key, 1);
  for (const char* key : {"DrwLineUpBaseOffsetLength", "DrwLineUpBaseOffsetAngle"})
    ZolRepositories::Ship(key, 0.0);
  ZolRepositories::Ship("DrwLineUpOffsetLength", 10.0);
  return ZolRepositories::Ship("DrwLineUpOffsetAngle", 15.0);
}
[[maybe_unused]] static const int s_shipped = ShipSettings();

ZolQelSettingsLocation ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor* editor)
{
  if (ZolNeighboursDriver::HasSettingsLocation()) return ZolNeighboursDriver::GetSettingsLocation();
  return GetSettingsLocation(editor ? editor->GetUIActiveObject().GetLeafElement() : nullptr);
}

ZolQelSettingsLocation ZolQelSettingsToolbox::GetSettingsLocation(const ZolBaseUnknown_var& object)
{
  if (ZolNeighboursDriver::HasSettingsLocation()) return ZolNeighboursDriver::GetSettingsLocation();
  bool isInPart = false;
  for (ZolISpecObject_var level = object; level; level = ZolTake(level->GetFather())) {
    if (ZolITrelvin_var(level)) return ZolQelSettingsLayout;
    if (ZolIDrawing_var(level)) return ZolQelSettingsDrafting;
    if (ZolIPrtPart_var(level)) isInPart = true;
  }
  return isInPart ? ZolQelSettings3DAnnotation : ZolQelSettingsDrafting;
}

ZolString ZolQelSettingsToolbox::GetSessionName(ZolQelSettingsLocation location)
{
  switch (location) {
    case ZolQelSettingsLayout: return "ZolWkvSession";
    case ZolQelSettings3DAnnotation: return "ZolQVTSession";
    case ZolQelSettingsOther: return "YlwDraftingSession";
    default: return "DraftingSession";
  }
}

ZolString ZolQelSettingsToolbox::GetRepositoryName(ZolQelSettingsLocation location)
{
  switch (location) {
    case ZolQelSettingsLayout: return "ZolWkvToolsOptions";
    case ZolQelSettings3DAnnotation: return "ZolTPSEditor";
    default: return "DraftingOptions";
  }
}

template <class T>
static HRESULT Read(ZolQelSettingsLocation location, const ZolString& key, T& value)
{
  const auto* const repository =
      ZolSysSettingRepository::GetRepository(ZolQelSettingsToolbox::GetRepositoryName(location));
  return repository && repository->ReadAttr(key, &value) == 1 ? S_OK : E_FAIL;
}

HRESULT ZolQelSettingsToolbox::ReadIntSetting(ZolQelSettingsLocation location, const ZolString& key,
                                              int& value)
{
  return Read(location, key, value);
}

HRESULT ZolQelSettingsToolbox::ReadDoubleSetting(ZolQelSettingsLocation location, const ZolString& key,
                                                 double& value)
{
  return Read(location, key, value);
}

#define READER(Name, Type, Key)                                                     \
  HRESULT ZolQelSettingsToolbox::Name(ZolQelSettingsLocation location, Type& value) \
  {                                                                                 \
    return Read(location, Key, value);                                              \
  }

READER(ReadHandleZoom, int, "ManipZoom")
READER(ReadHandleRefSize, double, "ManipRefSize")
READER(ReadHandleTransparency, int, "ManipTransparency")
READER(ReadDimSketcherMode, int, "DimSketch")
READER(ReadDimSnapOnGrid, int, "DimSnapOnGrid")
READER(ReadDimSnapBetSymbols, int, "DimSnapBetSymbols")
READER(ReadDimMoveSubPart, int, "DimMoveSubPart")
READER(ReadDimDetectChamfer, int, "DimDetectChamfer")
READER(ReadDimForce2D, int, "DimForce2D")
READER(ReadDim3DAssocMode, int, "DimForce2D")
READER(ReadLineUpBaseOffsetLength, double, "DrwLineUpBaseOffsetLength")
READER(ReadLineUpBaseOffsetAngle, double, "DrwLineUpBaseOffsetAngle")
READER(ReadLineUpOffsetLength, double, "DrwLineUpOffsetLength")
READER(ReadLineUpOffsetAngle, double, "DrwLineUpOffsetAngle")
READER(ReadLineUpStackValue, int, "DrwLineUpStackVal")
READER(ReadLineUpCumulValue, int, "DrwLineUpCumulVal")
READER(ReadLineUpAutoFunnel, int, "DrwLineUpAutoFunnel")

ZolString Zol2DbSettingsToolbox::GetRepositoryName(const ZolBaseUnknown_var& object)
{
  return ZolQelSettingsToolbox::GetRepositoryName(ZolQelSettingsToolbox::GetSettingsLocation(object));
}
