/*
 * Builds the rep of an object when it is first asked for and keeps it until UnreferenceRep or the
 * destructor destroys it. A rep destroyed elsewhere is built again at the next request, and so is
 * one for which BuildRep gave null. Show and pick properties are applied only after building, so a
 * later change of them does not reach a kept rep from here.
 */
#include "ZolExtIVisu.h"

#include "ZolIGraphicProperties.h"
#include "ZolIVisProperties.h"

ZOL_REGISTER(ZolExtIVisu, DataExtension, ZolIVisu, "ZolNull");

unsigned int ZolExtIVisu::s_buildCount = 0;

ZolExtIVisu::ZolExtIVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}

ZolExtIVisu::ZolExtIVisu(const IID& served) : _served(served) {}

ZolExtIVisu::~ZolExtIVisu() { ZolExtIVisu::UnreferenceRep(); }

ZolRep* ZolExtIVisu::GiveRep()
{
  if (_rep && !_rep->IsDestroyed()) return _rep;
  // What is being built asks for others, and those may ask for it.
  if (std::exchange(_isBuilding, true)) return nullptr;
  _rep = BuildRep();
  _isBuilding = false;
  if (!_rep) return nullptr;
  ++s_buildCount;
  _rep->SetKept(1);
  if (!_rep->GetIdentificator().GetObject()) _rep->SetIdentificator(GetImpl());
  ApplyProperties(*_rep);
  return _rep;
}

void ZolExtIVisu::UnreferenceRep()
{
  // The member is emptied before Destroy runs, so a request made meanwhile does not get the dying
  // rep.
  if (const ZolVar<ZolRep> rep = std::exchange(_rep, nullptr)) rep->Destroy();
}

void ZolExtIVisu::ApplyProperties(ZolRep& rep) const
{
  const ZolILineicGraphicProperties_var curve = GetImpl();
  if (curve && !curve->GetLineicOn()) rep.SetShowMode(1);
  const ZolIVisProperties_var properties = GetImpl();
  ZolVisPropertiesValues values;
  if (!properties || FAILED(properties->GetPropertiesAtt(values, ZolVisAll, ZolVisObject))) return;
  ZolShowAttribut show = ZolShown;
  int pick = 1;
  if (SUCCEEDED(values.GetShowAttr(show)) && show == ZolHidden) rep.SetShowMode(1);
  if (SUCCEEDED(values.GetPickAttr(pick)) && !pick) rep.SetPickMode(1);
}
