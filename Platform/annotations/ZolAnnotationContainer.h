#pragma once
#include "ZolAnnotationSet.h"
#include "ZolFeatureObject.h"
#include "ZolMath2D.h"

class ZolAnnotationObject;
ZOL_FORWARD(ZolIDrwLeader, ZolIDrwTable, ZolIDrwText, ZolIStringList);

/** Adds a new annotation with the current style and a leader, whose free end is `anchor`. E_INVALIDARG, and nothing
 * added, for places that are none. */
HRESULT ZolAddWithLeader(ZolFeatureObject& view, ZolAnnotationObject* made, const ZolMathPoint2D& anchor,
                         const ZolMathPoint2D& position, ZolBaseUnknown_var& annotation);

/** A view or detail as the container of its annotations: lists them, and creates them with the current styles. */
class ZolAnnotationContainer : public ZolBaseUnknown {
  ZOL_CLASS(ZolAnnotationContainer);

public:
  /** Dittos carry the name of details, but hold no annotations. */
  bool IsView() const;

  // ---- ZolIAnnAnnotationSet
  HRESULT GetAnnotations(ZolListValZolBaseUnknown_var& annotations);
  HRESULT GetAnnotations(ZolAnnAnnotationFilter& filter, ZolListValZolBaseUnknown_var& annotations);

  // ---- ZolIAnnBaseFactory
  ZolIDrwText_var CreateText(double x, double y, const ZolUnicodeString& text);
  ZolIDrwText_var CreateTextWithLeader(int kind, ZolIDrwLeader_var& leader, double x, double y,
                                       const ZolUnicodeString& text);
  HRESULT CreateBalloon(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                        const ZolUnicodeString& text, ZolBaseUnknown_var& balloon);
  HRESULT CreateTable(const ZolMathPoint2D& position, int rows, int columns, double rowHeight,
                      double columnWidth, ZolIDrwTable_var& table);
  HRESULT CreateTable(double x, double y, ZolIStringList* titles, ZolIStringList* cells, int columns,
                      ZolIDrwTable_var& table);
  HRESULT CreateArrow(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, int symbol1, int symbol2,
                      ZolBaseUnknown* element1, ZolBaseUnknown* element2, ZolBaseUnknown_var& arrow);
  HRESULT Create2DSymbol(ZolBaseUnknown* content, const ZolMathPoint2D& position, ZolBaseUnknown_var& label);
  HRESULT InstantiateTemplate(double x, double y, ZolBaseUnknown* target, ZolBaseUnknown* annTemplate,
                              ZolBaseUnknown_var& instance);

  // ---- ZolIDftAnnotationFactory
  HRESULT CreateGDT(int kind, double x1, double y1, double x2, double y2, ZolIDrwLeader_var& leader,
                    ZolBaseUnknown_var& gdt);
  HRESULT CreateRoughness(double x, double y, ZolBaseUnknown_var& rough);
  HRESULT CreateWelding(double x, double y, ZolBaseUnknown_var& welding, int mode, ZolBaseUnknown* first,
                        ZolBaseUnknown* second);

  // ---- ZolIDrwPictureFactory
  HRESULT CreateVectorPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture);
  HRESULT CreatePixelPicture(ZolBaseUnknown* image, double x, double y, ZolBaseUnknown_var& picture, int);

private:
  ZolFeatureObject& GetView() const;
  template <class Annotation>
  ZolVar<Annotation> Add(Annotation* made, double x, double y);
};
