#pragma once
#include <algorithm>

/** Grid and habits of the sketcher. Units are numbered from 1 to 5, by model scale. */
class ZolSketcherSettings {
public:
  static constexpr int Units = 5;

  /** Distance of the main grid lines, and the steps between two of them. */
  double GetPrimarySpacing(int unit) const { return Of(unit).primary.spacing; }
  int GetGraduations(int unit) const { return Of(unit).primary.graduations; }
  /** Not 0 when the vertical grid has values of its own. */
  int GetDistortion(int) const { return _distortion; }
  double GetVerticalSpacing(int unit) const { return Of(unit).vertical.spacing; }
  int GetVerticalGraduations(int unit) const { return Of(unit).vertical.graduations; }
  int GetSnapOnGrid() const { return _snapOnGrid; }
  int IsDirectManipulationAllowed() const { return _directManipulation; }

  void SetPrimaryGrid(int unit, double spacing, int graduations)
  {
    Of(unit).primary = {spacing, graduations};
  }
  void SetVerticalGrid(int unit, double spacing, int graduations)
  {
    Of(unit).vertical = {spacing, graduations};
  }
  void SetDistortion(int distortion) { _distortion = distortion; }
  void SetSnapOnGrid(int snap) { _snapOnGrid = snap; }
  void SetDirectManipulationAllowed(int allowed) { _directManipulation = allowed; }

private:
  struct Grid {
    double spacing = 100;
    int graduations = 10;
  };
  struct Grids {
    Grid primary, vertical;
  };
  Grids& Of(int unit) { return _grids[std::clamp(unit, 1, Units) - 1]; }
  const Grids& Of(int unit) const { return _grids[std::clamp(unit, 1, Units) - 1]; }

  Grids _grids[Units];
  int _distortion = 0;
  int _snapOnGrid = 0;
  int _directManipulation = 1;
};
