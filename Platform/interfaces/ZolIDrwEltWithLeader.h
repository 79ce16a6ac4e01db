#pragma once
#include "ZolIDrwLeader.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwEltWithLeader);

/**
 * An annotation, or a leader that carries leaders.
 * Leaders start at the locations of the frame: 1 top left, 2 top right, 3 bottom right, 4 bottom left, 5 top, 6 right,
 * 7 bottom, 8 left middle, 9 centre. Balloons and datums have only location 1, the frame's nearest point.
 */
class ZolIDrwEltWithLeader : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwEltWithLeader);

public:
  virtual int GetNumberOfLeaders() { return 0; }
  /** Numbered from 1; an empty handle beyond the last one. */
  virtual HRESULT GetLeader(ZolIDrwLeader_var& leader, int i) { return E_NOTIMPL; }
  ZolIDrwLeader_var GetLeader(int i)
  {
    ZolIDrwLeader_var leader;
    GetLeader(leader, i);
    return leader;
  }

  /** One point and one flag a location; the caller deletes the points. */
  virtual HRESULT GetAnchorLocations(ZolListPtrZolMathPoint2D& points, ZolRawCollint& allowed)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT GetAnchorLocationPoint(ZolMathPoint2D& point, int location) { return E_NOTIMPL; }
  /** How far and in which direction of the frame a leader's start has slid from each location. Fails for an
   * annotation whose leaders do not slide. The caller deletes the directions. */
  virtual HRESULT GetDeltas(ZolListOfDouble& lengths, ZolListPtrZolMathDirection2D& directions)
  {
    return E_NOTIMPL;
  }
  bool DoLeadersSlide()
  {
    ZolListOfDouble lengths;
    ZolOwningList<ZolMathDirection2D> directions;
    return SUCCEEDED(GetDeltas(lengths, directions));
  }
  /** S_FALSE when the element has no such flag. */
  virtual HRESULT GetAnchorBehavior(unsigned char& specific) { return E_NOTIMPL; }
  virtual HRESULT SetAnchorBehavior(unsigned char specific) { return E_NOTIMPL; }
  virtual HRESULT IsAssociated(ZolBaseUnknown_var& element) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwEltWithLeader : ZolTie<ZolIDrwEltWithLeader, T> {
  using ZolTie<ZolIDrwEltWithLeader, T>::ZolTie;
  int GetNumberOfLeaders() override { return this->Target()->GetNumberOfLeaders(); }
  HRESULT GetLeader(ZolIDrwLeader_var& leader, int i) override
  {
    return this->Target()->GetLeader(leader, i);
  }
  HRESULT GetAnchorLocations(ZolListPtrZolMathPoint2D& points, ZolRawCollint& allowed) override
  {
    return this->Target()->GetAnchorLocations(points, allowed);
  }
  HRESULT GetAnchorLocationPoint(ZolMathPoint2D& point, int location) override
  {
    return this->Target()->GetAnchorLocationPoint(point, location);
  }
  HRESULT GetDeltas(ZolListOfDouble& lengths, ZolListPtrZolMathDirection2D& directions) override
  {
    return this->Target()->GetDeltas(lengths, directions);
  }
  HRESULT GetAnchorBehavior(unsigned char& specific) override
  {
    return this->Target()->GetAnchorBehavior(specific);
  }
  HRESULT SetAnchorBehavior(unsigned char specific) override
  {
    return this->Target()->SetAnchorBehavior(specific);
  }
  HRESULT IsAssociated(ZolBaseUnknown_var& element) override { return this->Target()->IsAssociated(element); }
};
