#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDftElementWithLeader, ZolIDrwLeader);

/** What holds a list of leaders: an annotation or a leader. */
class ZolIDftElementWithLeader : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftElementWithLeader);

public:
  virtual int GetNumberOfLeaders() { return 0; }
  virtual HRESULT GetLeader(int i, ZolIDrwLeader_var& leader) { return E_NOTIMPL; }
  virtual HRESULT RemoveLeader(int i) { return E_NOTIMPL; }
  /** Starts at an anchor location; -1: automatic. Symbol -1 is the style's. */
  virtual HRESULT AddLeader(int index, const ZolMathPoint2D& anchor, ZolBaseUnknown_var& leader, int symbol)
  {
    return E_NOTIMPL;
  }
  /** Location 0 gives the left middle, until the leader's free end decides. */
  virtual HRESULT GetAnchorPoint(int location, ZolMathPoint2D& point) { return E_NOTIMPL; }
  /** How far the start of a leader has slid from the location. */
  virtual HRESULT SetLeaderValue(int location, const double& value) { return E_NOTIMPL; }
  virtual HRESULT GetLeaderValue(int location, double& value) { return E_NOTIMPL; }
  /** The annotation slides, the ends of its leaders stay. */
  virtual HRESULT Slide(double dx, double dy) { return E_NOTIMPL; }
};

/** The symbol that a style names as "Leader.Symbol"; -1 for an unknown name. */
int GetSymbolTypeFromStandardEnum(const ZolUnicodeString& name);

template <class T>
struct TieZolIDftElementWithLeader : ZolTie<ZolIDftElementWithLeader, T> {
  using ZolTie<ZolIDftElementWithLeader, T>::ZolTie;
  int GetNumberOfLeaders() override { return this->Target()->GetNumberOfLeaders(); }
  HRESULT GetLeader(int i, ZolIDrwLeader_var& leader) override
  {
    return this->Target()->GetLeader(i, leader);
  }
  HRESULT RemoveLeader(int i) override { return this->Target()->RemoveLeader(i); }
  HRESULT AddLeader(int index, const ZolMathPoint2D& anchor, ZolBaseUnknown_var& leader, int symbol) override
  {
    return this->Target()->AddLeader(index, anchor, leader, symbol);
  }
  HRESULT GetAnchorPoint(int location, ZolMathPoint2D& point) override
  {
    return this->Target()->GetAnchorPoint(location, point);
  }
  HRESULT SetLeaderValue(int location, const double& value) override
  {
    return this->Target()->SetLeaderValue(location, value);
  }
  HRESULT GetLeaderValue(int location, double& value) override
  {
    return this->Target()->GetLeaderValue(location, value);
  }
  HRESULT Slide(double dx, double dy) override { return this->Target()->Slide(dx, dy); }
};
