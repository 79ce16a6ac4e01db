#pragma once
#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolLeaderObject;
ZOL_FORWARD(ZolIDrwLeader);

/**
 * Carries leaders: an annotation, a leader, a ditto. They are its children in the feature tree, numbered from 1, and
 * start at numbered locations on it.
 */
class ZolLeaderCarrier {
public:
  virtual ~ZolLeaderCarrier() = default;

  int GetNumberOfLeaders();
  HRESULT GetLeader(ZolIDrwLeader_var& leader, int i);
  HRESULT GetLeader(int i, ZolIDrwLeader_var& leader) { return GetLeader(leader, i); }
  HRESULT AddLeader(int index, const ZolMathPoint2D& anchor, ZolBaseUnknown_var& leader, int symbol);
  HRESULT RemoveLeader(int i);
  ZolLeaderObject* FindLeader(int i);

  HRESULT GetAnchorLocations(ZolListPtrZolMathPoint2D& points, ZolRawCollint& allowed);
  HRESULT GetAnchorLocationPoint(ZolMathPoint2D& point, int location);
  HRESULT GetAnchorPoint(int location, ZolMathPoint2D& point)
  {
    return GetAnchorLocationPoint(point, location);
  }

  // Most leaders start right at their location: nothing slides, and no choice is offered.
  HRESULT GetDeltas(ZolListOfDouble&, ZolListPtrZolMathDirection2D&) { return E_FAIL; }
  HRESULT GetAnchorBehavior(unsigned char&) { return S_FALSE; }
  HRESULT SetAnchorBehavior(unsigned char) { return E_FAIL; }
  HRESULT SetLeaderValue(int, const double&) { return E_FAIL; }
  HRESULT GetLeaderValue(int, double&) { return E_FAIL; }
  HRESULT Slide(double, double) { return E_FAIL; }

  virtual unsigned char IsAddLeaderAllowed(ZolBaseUnknown*, int) { return 1; }
  virtual unsigned char IsRemoveLeaderAllowed(ZolIDrwLeader*) { return 1; }
  /** At the free ends of leaders. */
  HRESULT GetAllowedSymbols(ZolIDrwLeader*, ZolRawCollint& codes);
  /** At their starts. */
  virtual HRESULT GetAllowedAnchorSymbols(ZolIDrwLeader*, ZolRawCollint& codes);

  /** Locations count from 1. */
  virtual int GetLocationCount() = 0;
  virtual bool IsAllowed(int location) { return true; }
  virtual ZolMathPoint2D GetLocation(int location) = 0;
  /** The location that a leader takes by itself when its next point is this. */
  virtual int GetNearestLocation(const ZolMathPoint2D& next) = 0;
  /** Where a leader at the location really starts: it may have slid from there. */
  virtual ZolMathPoint2D GetStart(int location, const ZolMathPoint2D& next) { return GetLocation(location); }
  virtual HRESULT SetStart(int location, const ZolMathPoint2D& point) { return E_FAIL; }
  /** From where its first segment comes, wherever the next point is. */
  virtual ZolMathPoint2D GetAim(int location) { return GetStart(location, {}); }
  /** Between it and the drawn lines of its leaders, in millimetres of the sheet. */
  virtual double GetLeaderGap() const { return 0; }
  /** Of a leader that ends there nothing is seen. */
  virtual bool Covers(const ZolMathPoint2D& point) { return false; }
  /** It is drawn anew with its leaders, because its own lines depend on them. */
  virtual bool IsShapedByLeaders() { return false; }
  /** For a new leader without a symbol of its own. */
  virtual int GetStyleSymbol() { return 0; }

protected:
  virtual ZolFeatureObject& GetFeature() = 0;
};
