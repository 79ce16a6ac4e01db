#pragma once
#include "ZolVidLayCollection.h"

class ZolVidLayStackConstraints : public ZolVidLayConstraints {
public:
  explicit ZolVidLayStackConstraints(int attachment = 1) : attachment(attachment) {}
  int attachment;
};

/** Children one after the other. */
class ZolVidLayStack : public ZolVidLayCollection {
  ZOL_CLASS(ZolVidLayStack);

public:
  using ZolVidLayCollection::ZolVidLayCollection;

  /** 0: one below the other. */
  void SetOrientation(int orientation) { _orientation = orientation; }
  int GetOrientation() const { return _orientation; }
  HRESULT Append(ZolVidWidget* widget) { return InsertWidget(widget); }
  /** Sizes are computed when they are asked for, so nothing is left to update. */
  void UpdateLayout() {}
  /** One reference for the caller. */
  ZolVidLayIterator* CreateIterator() const { return new ZolVidLayIterator(GetContent()); }

protected:
  Constraints_ptr GetNextPlace() const override
  {
    return std::make_shared<const ZolVidLayStackConstraints>();
  }
  bool IsPlace(const ZolVidLayConstraints& constraints) const override;
  ZolMathPoint2Df ComputeDimension() const override;

private:
  int _orientation = 0;
};
