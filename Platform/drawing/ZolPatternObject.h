/*
 * Declares the fill of an area as a feature of its own, with one description as its whole state.
 * The kind is chosen at construction; the other values change through the setters or along with
 * the area.
 */
#pragma once
#include "ZolFeatureObject.h"
#include "ZolIDrwPattern.h"
#include "ZolMath2D.h"

/** What fills an area, whose child it is. A new one has no father. */
class ZolPatternObject : public ZolFeatureObject {
  ZOL_CLASS(ZolPatternObject);

public:
  explicit ZolPatternObject(DrwPatternDescription::Kind kind)
      : ZolFeatureObject("DrwPattern"), _description(kind)
  {}
  const DrwPatternDescription& GetDescription() const { return _description; }
  template <DrwPatternDescription::Kind Kind>
  bool Is() const
  {
    return _description.kind == Kind;
  }

  /* The overload for the interfaces: it copies the description out and cannot fail. */
  HRESULT GetDescription(DrwPatternDescription& description) { return description = _description, S_OK; }
  HRESULT SetDescription(const DrwPatternDescription& description);
  HRESULT SetColor(unsigned int color);
  ZolGraphicMaterial* GetGraphicMaterial(double scale);

  void Transform(const ZolMathTransformation2D& similarity) override;
  void ScaleSizes(double ratio) override;
  /* Only the first ratio counts for a pattern; its pitches and offsets follow it, its angles stay. */
  void AdaptToSheet(double ratio, double) override { ScaleSizes(ratio); }
  /** The area is drawn with it. */
  void OnRestored() override;

protected:
  /* Protected, so that copies are made through CreateCopy, which keeps the kind and all values. */
  ZolPatternObject(const ZolPatternObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolPatternObject(*this); }

private:
  DrwPatternDescription _description;
};
