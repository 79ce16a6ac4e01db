#pragma once
#include <memory>
#include <optional>

#include "ZolAnnSelection.h"
#include "ZolDrwDimType.h"
#include "ZolList.h"

/** Knows which dimensions fit one or two picked elements. */
class ZolAnnDecisionExpert {
public:
  static std::unique_ptr<ZolAnnDecisionExpert> sCreateInstance(const ZolListPtrZolAnnSelection& selections);

  /** Fails along a direction that is not given. */
  HRESULT SetMeasuringMode(int mode, const ZolAnnDirection* direction);
  /** The types that have something to measure in this mode, the best first. `chosen` counts from 1; -1 for none. */
  HRESULT GetTypeList(int& chosen, ZolRawCollint& types) const;
  /** How the line of a length along the picked curve can run: codes of ZolDrwDimRepresentationMode. */
  void CurvilinearPossibleReps(ZolRawCollint& representations) const;

private:
  explicit ZolAnnDecisionExpert(const ZolListPtrZolAnnSelection& selections) : _selections(selections) {}
  std::vector<ZolDrwDimType> GetTypesOfShapes() const;
  bool CanBeMeasured(ZolDrwDimType type, int representation) const;

  ZolListPtrZolAnnSelection _selections;
  int _mode = ZolDrwDimMeasureOnElement;
  std::optional<ZolAnnDirection> _direction;
};
