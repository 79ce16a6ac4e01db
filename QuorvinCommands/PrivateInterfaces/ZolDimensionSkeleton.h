#pragma once
#include <array>

#include "ZolExtensionLineSkeleton.h"

/** The light model of a dimension on which its manipulator works: one or two extension lines, or none. */
class ZolDimensionSkeleton {
public:
  ZolDimensionSkeleton(const ZolIDrwDimDimension_var& dimension, const ZolDrwCoordConverter* converter);

  /** To be called whenever the dimension has changed. */
  HRESULT Update(const ZolIDrwDimDimension_var& dimension, const ZolDrwCoordConverter* converter);

  /** Line 0 or 1; null when the dimension has no such line. */
  ZolExtensionLineSkeleton* GetExtensionLine(int line) const { return _lines[line].get(); }
  /** E_FAIL for a type that has no skeleton. */
  HRESULT GetDimType(int& type) const;
  bool IsHalfDimension() const { return _isHalf; }

  /** The extension line that the user has changed last, or null. */
  ZolExtensionLineSkeleton* GetLastModifiedLdr() const { return _lastModified; }
  void SetLastModifiedLdr(ZolExtensionLineSkeleton* line) { _lastModified = line; }

  bool IsFunnelShapeAllowed() const;
  /** Reads the funnels of the extension lines again. */
  HRESULT SetFunnelData(const ZolIDrwDimDimension_var& dimension);

private:
  std::array<std::unique_ptr<ZolExtensionLineSkeleton>, 2> _lines;
  ZolExtensionLineSkeleton* _lastModified = nullptr;
  int _type = -1;
  bool _isHalf = false;
};
