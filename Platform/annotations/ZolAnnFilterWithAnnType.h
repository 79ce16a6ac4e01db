#pragma once
#include "ZolIAnnAnnotationSet.h"
#include "ZolUnicodeString.h"

/** Lets annotations of some types through: "AnnText", "AnnBalloon", "AnnDatumFeature" and so on. Each annotation has one
 * type: balloons and datums are no texts. */
class ZolAnnFilterWithAnnType : public ZolAnnAnnotationFilter {
public:
  explicit ZolAnnFilterWithAnnType(const ZolListValZolUnicodeString& types) : _types(types) {}
  bool Accepts(ZolBaseUnknown* annotation) override;

private:
  ZolListValZolUnicodeString _types;
};
