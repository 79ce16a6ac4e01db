#pragma once
#include <memory>
#include <vector>

#include "ZolCallbackManager.h"
#include "ZolList.h"

class ZolAnnSelection;
class ZolExtensionLineSkeleton;
class ZolMathPoint2D;
typedef ZolList<ZolAnnSelection*> ZolListPtrZolAnnSelection;

/**
 * Knows at which points of the picked elements the extension lines of a new dimension could begin. It tells them to the
 * dimension's manipulator whenever this asks, and writes the user's choice into the selections of which the dimension is
 * made.
 */
class ZolDimAmbiguity : public ZolEventSubscriber {
  ZOL_CLASS(ZolDimAmbiguity);

public:
  ZolDimAmbiguity();
  ~ZolDimAmbiguity() override;

  /** Turns to another dimension, made of one or two selections. It keeps copies of them. */
  HRESULT Initialize(const ZolListPtrZolAnnSelection& selections, const ZolBaseUnknown_var& dimension);
  /** Writes the point chosen for an extension line into the selection to which the line belongs. */
  HRESULT ApplyAnchorChoice(const ZolListPtrZolAnnSelection& selections, ZolExtensionLineSkeleton* line);
  /** 1 for the centre of a circle or ellipse, 0 for another point, 2 for another geometry. */
  static int GetCenterInfo(const ZolBaseUnknown_var& geometry, const ZolMathPoint2D& point);

private:
  void OnAmbiguityInfoRequest(const char* event, void* skeleton, ZolNotification* request, void*, int);
  /** Whether the first extension line belongs to the second selection. */
  bool IsReversed() const;

  ZolBaseUnknown_var _dimension;
  std::vector<std::unique_ptr<ZolAnnSelection>> _selections;  // in the order of the extension lines
};
