#pragma once
#include "ZolAnnotationObject.h"
#include "ZolIAnnAnnotationSet.h"

ZOL_FORWARD(ZolIDrwAnnotation);

/**
 * A label: a copied content that is placed and picked as one. It is made up of children, in millimetres of the sheet;
 * the anchor of the box around them lies at the label's position.
 */
class ZolLabelObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolLabelObject);

public:
  ZolLabelObject() : ZolAnnotationObject("DrwAnnSymbol") {}

  /** What a view, detail or label consists of, but for what belongs to a label itself: its leaders and links. */
  static std::vector<ZolFeatureObject*> ListContent(const ZolFeatureObject& holder);
  HRESULT SetContent(ZolBaseUnknown* content);
  HRESULT IsContentReplaceable(unsigned char& replaceable);
  /** Between the two the content stays where it is, whatever becomes of its box. An anchor point set then is that of the
   * edition alone. */
  void StartEdition();
  void EndEdition();
  bool IsInEdition() const { return _isInEdition; }
  HRESULT SetMasterAnnotation(ZolBaseUnknown* annotation);
  HRESULT ClearMasterAnnotation();
  ZolIDrwAnnotation* GetMasterAnnotation();

  /** Both show copies of one detail or label, which may be gone by now. */
  bool HasContentOf(const ZolLabelObject& other) const { return GetOrigin() == other.GetOrigin(); }
  /** A picture of what it shows, without its leaders, as large as on the sheet; a new reference. */
  ZolBaseUnknown* CreatePicture();

  HRESULT GetLegend(ZolUnicodeString& legend) { return legend = _legend, S_OK; }
  HRESULT SetLegend(const ZolUnicodeString& legend) { return Assign(_legend, legend), S_OK; }

  HRESULT GetAnnotations(ZolListValZolBaseUnknown_var& annotations);
  HRESULT GetAnnotations(ZolAnnAnnotationFilter& filter, ZolListValZolBaseUnknown_var& annotations);

  /** In the coordinates of the content. */
  ZolAnnotationBox GetContentBox();
  /** From these to the view. */
  ZolMathTransformation2D GetPlacement();
  HRESULT GetPosition(double& x, double& y) override;
  HRESULT GetAnchorPoint(ZolDrwAnchorPoint& anchor) override;
  using ZolAnnotationObject::GetAnchorPoint;
  HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor) override;
  ZolAnnotationBox GetBox() override;
  bool IsTurnedOverInMirror(bool) const override { return true; }
  void Transform(const ZolMathTransformation2D& similarity) override;
  void ScaleSizes(double ratio) override;
  void Follow(int end, const ZolMathPoint2D& point) override;

  void OnTargetDeleted(ZolFeatureObject* target) override;
  /** In edition: the position changes with the content, so that an undo of one takes back both. */
  void OnMemberChanged() override;
  void OnMemberRestored() override { FindOrigin(); }
  void OnRestored() override;

protected:
  ZolLabelObject(const ZolLabelObject& other)
      : ZolAnnotationObject(other), _master(other._master), _legend(other._legend), _source(other.GetOrigin())
  {}
  ZolFeatureObject* CreateCopy() const override { return new ZolLabelObject(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  struct Origin {
    ZolBaseUnknown_WR object;
    bool operator==(const Origin& other) const { return object.HasTargetOf(other.object); }
  };
  /** Itself when its content is no copy. */
  Origin GetOrigin() const;
  /** It stands among the details, to be copied from there. */
  bool IsTemplate() const;
  ZolMathPoint2D GetContentAnchor();
  ZolMathTransformation2D GetPlacement(const ZolAnnotationBox& content);
  /** The placement without its translation. */
  ZolMathTransformation2D GetTurnAndScale();
  /** In edition, from the position. */
  void FindOrigin();

  ZolFeatureObject* _master = nullptr;  // one of its annotations, linked
  ZolUnicodeString _legend;
  Origin _source;  // of its content; empty when that is no copy
  bool _isInEdition = false;
  ZolDrwAnchorPoint _editionAnchor = ZolDrwAnchorTopLeft;
  ZolMathPoint2D
      _origin;  // in edition: where the origin of the content lies; the position then follows the box
};
