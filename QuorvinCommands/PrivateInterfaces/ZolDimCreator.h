#pragma once
#include "ZolList.h"

/** A command that creates dimensions, as the manipulator of the new one sees it: what else the picked elements allow. It
 * also answers the questions of ZolDimAgentNotifs.h. */
class ZolDimCreator {
public:
  virtual ~ZolDimCreator() = default;
  /** Codes of ZolDrwDimType. */
  virtual ZolRawCollint GiveEnabledTypeToCreate() const = 0;
  /** For a length on a curve: codes of ZolDrwDimRepresentationMode. */
  virtual void GetPossibleCurvLengthRep(ZolRawCollint& modes) const = 0;
};
