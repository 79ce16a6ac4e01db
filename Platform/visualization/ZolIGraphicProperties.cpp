/*
 * Stores how a curve is drawn; a changed value goes to the journal with the old one, an equal one
 * leaves no entry.
 */
#include "ZolIGraphicProperties.h"

#include "ZolJournal.h"

ZOL_REGISTER(ZolExtILineicGraphicProperties, DataExtension, ZolILineicGraphicProperties, "ZolCurveObject");
ZOL_BOA(ZolILineicGraphicProperties, ZolExtILineicGraphicProperties);

HRESULT ZolExtILineicGraphicProperties::Write(int& field, int value)
{
  if (field == value) return S_OK;
  ZolJournal::RecordWrite(GetImpl(), field, std::exchange(field, value));
  return S_OK;
}
