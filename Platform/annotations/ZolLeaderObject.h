#pragma once
#include "ZolAssociativeLink.h"
#include "ZolLeaderCarrier.h"

ZOL_FORWARD(ZolIDrwAssociativeOrientation, ZolIDrwAssociativePosition);

/**
 * A leader. Its father is what carries it and gives point 0; the other points are its own, in view coordinates. It may
 * carry leaders itself, which start at its points.
 */
class ZolLeaderObject : public ZolFeatureObject, public ZolLeaderCarrier, public ZolFollower {
  ZOL_CLASS(ZolLeaderObject);

public:
  ZolLeaderObject(const ZolMathPoint2D& end, int location, int symbol,
                  const ZolString& typeName = "DrwLeader");

  /** Else it is an arrow, and stands for itself among what holds it. */
  virtual bool IsCarried() const { return true; }

  // ---- points
  int GetNumberOfPoints() { return static_cast<int>(_points.size()); }
  HRESULT GetPoint(int i, ZolMathPoint2D& point);
  virtual HRESULT SetPoint(int i, double x, double y);
  HRESULT GetPoints(ZolListPtrZolMathPoint2D& points);
  HRESULT AddPoint(const int& i, const double& x, const double& y);
  virtual HRESULT RemovePoint(int i);
  HRESULT Move(const ZolMathTransformation2D& transformation);
  void Transform(const ZolMathTransformation2D& similarity) override;

  // ---- its start
  ZolBaseUnknown_var GetParent();
  int GetNumber();
  HRESULT GetAnchorLocation(int& used, int& chosen);
  HRESULT SetAnchorLocation(const int& location);

  // ---- shape
  HRESULT GetSymbol(int& code) { return code = _symbol, S_OK; }
  HRESULT SetSymbol(const int& code) { return Assign(_symbol, code), S_OK; }
  /** At its free end. */
  bool EndsInTriangle() const
  {
    constexpr int OutlinedTriangle = 24, FilledTriangle = 25;
    return _symbol == OutlinedTriangle || _symbol == FilledTriangle;
  }
  HRESULT GetAnchorSymbol(int& code) { return code = _anchorSymbol, S_OK; }
  HRESULT SetAnchorSymbol(const int& code) { return Assign(_anchorSymbol, code), S_OK; }
  HRESULT GetMoveType(unsigned char& type) { return type = _moveType, S_OK; }
  HRESULT SetMoveType(unsigned char type) { return Assign(_moveType, type != 0), S_OK; }
  int GetNumberOfInterruptions() { return static_cast<int>(_interruptions.size()); }
  HRESULT AddInterruption(const ZolMathPoint2D& a, const ZolMathPoint2D& b);
  HRESULT GetInterruption(int i, ZolMathPoint2D& a, ZolMathPoint2D& b);
  HRESULT RemoveInterruptions(int i = 0);

  // ---- links
  HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link);
  HRESULT SetAssociativePosition(const ZolIDrwAssociativePosition_var& link);
  HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link);
  HRESULT SetAssociativeOrientation(const ZolIDrwAssociativeOrientation_var& link);
  HRESULT CreateAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second,
                                    ZolAssProjectingMode mode);
  HRESULT CreateAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode);
  HRESULT GetPointedElement(ZolBaseUnknown_var& element);
  HRESULT IsAssociated(ZolBaseUnknown_var& element) { return GetPointedElement(element); }
  HRESULT DoUpdate() override;
  /** What carries it may look different with it. */
  void OnRestored() override;

  HRESULT BuildPathFromView(ZolPathElement* path);

  // ---- ZolLeaderCarrier: what another leader may start at
  int GetLocationCount() override { return GetNumberOfPoints(); }
  ZolMathPoint2D GetLocation(int location) override;
  int GetNearestLocation(const ZolMathPoint2D& next) override;

  // ---- ZolFollower: its free end
  ZolMathPoint2D GetFollowingPoint(int end) override;
  void Follow(int end, const ZolMathPoint2D& point) override;
  bool LiesOnCurves() const override { return true; }
  double GetFollowingAngle() override;
  bool HasDirection() override;
  void FollowAngle(double angle) override;
  void KeepPlace() override { KeepPart(ZolLeaderObject::GetFollowedPart(&_points)); }
  ZolMathPoint2D GetPivot(const ZolMathPoint2D& end) override;
  ZolMathPoint2D GetMiddle() override;

protected:
  ZolLeaderObject(const ZolLeaderObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolLeaderObject(*this); }
  int GetFollowedPart(const void* field) const override;
  void TakeParts(const ZolFeatureObject& original, int parts) override;
  void OnPlaced() override;
  ZolFeatureObject& GetFeature() override { return *this; }
  /** The link that ties the first point (end 0) or the last one of an arrow. */
  ZolAssociativePosition* FindPosition(int end) const;
  HRESULT Attach(ZolBaseUnknown* element, ZolBaseUnknown* second, ZolAssProjectingMode mode, int end);
  /** Without the link that goes with the point. */
  void WritePoint(int i, const ZolMathPoint2D& point);

  std::vector<ZolMathPoint2D> _points;  // from the free end to the last break

private:
  ZolLeaderCarrier* GetCarrier() const
  {
    return dynamic_cast<ZolLeaderCarrier*>(ZolFeatureObject::GetParent());
  }
  /** The points from `first` on have other numbers now: the leaders on them stay there. */
  void MoveBranches(int first, int step);
  ZolAssociativeOrientation* FindOrientation() const;
  int GetUsedLocation() { return GetUsedLocation(_points.back()); }
  int GetUsedLocation(const ZolMathPoint2D& next);

  std::vector<std::pair<ZolMathPoint2D, ZolMathPoint2D>> _interruptions;
  int _location;  // 0: the nearest
  int _symbol;
  int _anchorSymbol = 0;
  unsigned char _moveType = 0;
};
