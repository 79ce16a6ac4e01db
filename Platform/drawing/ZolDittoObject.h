#pragma once
#include <array>
#include <unordered_map>

#include "ZolFeatureObject.h"
#include "ZolLeaderCarrier.h"

class ZolTextObject;
class ZolViewObject;

/**
 * A ditto: an instance of a detail in a view. It shares the component name "DrwDetail" with details. Its children are
 * texts of its own, one for each text of the detail, in the coordinates of the detail, and leaders, in those of the view.
 */
class ZolDittoObject : public ZolFeatureObject, public ZolLeaderCarrier {
  ZOL_CLASS(ZolDittoObject);

public:
  ZolDittoObject() : ZolFeatureObject("DrwDetail") {}
  /** Null for an object that is no ditto. */
  static ZolDittoObject* Find(const ZolBaseUnknown* object);

  /** Null once the detail is deleted. */
  ZolViewObject* GetDetailObject() const;
  /** False, and nothing changed, when the detail would then hold itself. */
  bool SetDetail(ZolViewObject* detail);
  /** In their order. */
  std::vector<ZolTextObject*> GetTexts() const;
  /** Its own texts, by the texts of the detail for which they stand. */
  std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> GetOwnTexts() const;
  /** Whether a view or detail is `inner` or shows it, at any depth. */
  static bool Holds(const ZolViewObject* detail, const ZolViewObject* inner);

  /** From the detail to the view. */
  ZolMathTransformation2D GetPlacement() const;
  void Transform(const ZolMathTransformation2D& similarity) override;
  void AdaptToSheet(double ratio, double turn) override;
  HRESULT GetTransformation(double t[6]);
  HRESULT SetTransformation(const double t[6]);
  HRESULT GetDetail(const IID& iid, void** detail);
  HRESULT HoldEvents() { return ++_holds, S_OK; }
  HRESULT ReleaseEvents();

  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);
  /** A text of its own for each text of the detail, like that one in all that is not changed here. */
  HRESULT DoUpdate() override;
  bool GoesWith(const ZolFeatureObject* target) const override;
  void OnTargetDeleted(ZolFeatureObject* target) override;

  // ---- its leaders start at its origin
  int GetLocationCount() override { return 1; }
  ZolMathPoint2D GetLocation(int) override { return GetPlacement() * ZolMathPoint2D(); }
  int GetNearestLocation(const ZolMathPoint2D&) override { return 1; }
  HRESULT IsAssociated(ZolBaseUnknown_var& element) { return element = nullptr, S_OK; }
  HRESULT GetAnnotation(ZolBaseUnknown_var& annotation) { return annotation = nullptr, S_FALSE; }

protected:
  ZolDittoObject(const ZolDittoObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolDittoObject(*this); }
  ZolFeatureObject& GetFeature() override { return *this; }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  /** Also when it is deleted. */
  ZolViewObject* GetLinkedDetail() const;

  ZolBaseUnknown_WR _detail;
  std::array<ZolNumber, 6> _transformation{1, 0, 0, 1, 0, 0};
  int _holds = 0;
};
