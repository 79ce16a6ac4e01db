#pragma once
#include <map>

#include "ZolBaseUnknown.h"
#include "ZolString.h"

/** Makes records with declared properties, for what has no class of its own: special lines of combos, dragged data,
 * tooltips. */
class ZolNUVDataBlockFactory {
public:
  /** Only the name, the type and the default value have an effect. */
  HRESULT DeclareProperty(const ZolString& name, const ZolString& typeName, int, const ZolString&,
                          const ZolBaseUnknown_var& defaultValue, int, int, const ZolString&);
  /** A new record with the default values, which answers ZolINUVIntrospectable. One reference for the caller; null when
   * nothing is declared. */
  ZolBaseUnknown* CreateDataBlock() const;

private:
  std::map<ZolString, ZolBaseUnknown_var> _defaults;
};
