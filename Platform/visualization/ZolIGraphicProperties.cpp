#include "ZolIGraphicProperties.h"

#include "ZolJournal.h"

ZOL_REGISTER(ZolExtILineicGraphicProperties, DataExtension, ZolILineicGraphicProperties, "ZolCurveObject");
ZOL_BOA(ZolILineicGraphicProperties, ZolExtILineicGraphicProperties);

HRESULT ZolExtILineicGraphicProperties::Write(int& field, int value)
{
  if (field == value) return S_OK;
  const int before = std::exchange(field, value);
  ZolJournal::Record(
      GetImpl(), [&field, before] { field = before; }, [&field, value] { field = value; });
  return S_OK;
}
