#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolPathElement;
class ZolSnappedPoint;
class ZolViewer;
ZOL_FORWARD(IDMCurve2D, ZolI2DGeometricOperators);

enum ZolQelSettingsLocation : int;

/**
 * Snapping while something is placed or moved: on the paper grid, on steps of an angle, and on privileged directions.
 * Points and lines have the coordinates of the view where the path ends; angles are in degrees. Distances to the cursor
 * are compared in pixels.
 */
class ZolQelSnapToolbox {
public:
  /** Whose settings hold. */
  enum SnapSetting : int {
    SketcherGrid = 0,
    DraftingContext = 1,
    LayoutContext = 2,
    AnnotationEditorContext = 3,
    FourthContext = 4
  };

  /** What the directions through the candidate points did to a point. The lists have one entry for each candidate. */
  struct SnapOnOrientationInfo {
    ZolMathPoint2D snappedPoint;
    ZolListValZolMathPoint2D points;
    /** Null where no direction was chosen. */
    ZolList<ZolMathVector2D> directions;
    /** 0 no snap, 1 across the candidate's direction, 2 along it, 3 along the extra direction, 4 across that. */
    ZolRawCollint modes;
  };

  /** Drafting, with E_UNEXPECTED, for a path without a view. */
  static HRESULT GetAnnotSnapSettingContext(const ZolPathElement* path, SnapSetting& setting);

  /** Where the settings of the paper's grid stand. */
  static ZolQelSettingsLocation GetGridLocation(SnapSetting setting);
  /** The spacings between main lines, and the steps in each. The tolerance is only written for the sketcher's grid. */
  static HRESULT GetGridDefinition(SnapSetting setting, double& hSpacing, int& hGraduations, double& vSpacing,
                                   int& vGraduations, const ZolPathElement* path, double& lengthTolerance);
  static HRESULT SnapOnGrid(SnapSetting setting, ZolMathPoint2D& point, const ZolPathElement* path);
  /** `invert` is 1 while Shift is held: it snaps when the setting is off. */
  static HRESULT SnapOnGridIfNeeded(ZolMathPoint2D& point, SnapSetting setting, unsigned char invert,
                                    const ZolPathElement* path);
  /** On the line, and there to the nearest crossing with a line of the grid. */
  static HRESULT SnapOnGridAlongLine(SnapSetting setting, ZolMathPoint2D& point, const ZolMathLine2D& line,
                                     const ZolPathElement* path);
  /** On the line in any case. */
  static HRESULT SnapOnGridAlongLineIfNeeded(ZolMathPoint2D& point, const ZolMathLine2D& line,
                                             SnapSetting setting, unsigned char invert,
                                             const ZolPathElement* path);
  /** S_OK when the command's last mouse event snaps on the sketcher's grid, else S_FALSE. */
  static HRESULT MustSnapOnGrid(ZolBaseUnknown* command, ZolBaseUnknown* notification);

  /** True also when angles do not snap. The modifier flag is not 0 while Shift is held. */
  static unsigned char IsAngleSnapped(SnapSetting setting, int modifier, double angle);
  /** The angle from the reference to the way from the centre to the point. S_OK when it snapped, else S_FALSE. */
  static HRESULT SnapAngleIfNeeded(SnapSetting setting, ZolViewer* viewer, const ZolPathElement* path,
                                   const ZolMathPoint2D& point, const ZolMathPoint2D& centre,
                                   const ZolMathVector2D& reference, int modifier, double& angle);

  /**
   * Keeps the point on the lines, or on the curve, and there moves it onto the directions through the candidate points.
   * Pointers and entries of the pointer lists may be null. A fixed point does not move, and counts as snapped only where
   * it lies on a direction exactly. S_OK when a candidate snapped, else S_FALSE.
   */
  static HRESULT SnapOnOrientationIfNeeded(SnapSetting setting, ZolViewer* viewer, const ZolPathElement* path,
                                           ZolListValZolMathPoint2D points,
                                           ZolList<ZolMathVector2D*> directions, const ZolMathPoint2D& point,
                                           ZolListPtrZolMathLine2D lines,
                                           const ZolMathVector2D* extraDirection, const IDMCurve2D_var& curve,
                                           const ZolI2DGeometricOperators_var& operators, unsigned char fixed,
                                           SnapOnOrientationInfo& info);

private:
  static HRESULT GetSnapOnGridActivation(SnapSetting setting, unsigned char& isOn);
  static float GetPixelDistance(const ZolMathPoint2D& point, const ZolMathLine2D& line, ZolViewer* viewer,
                                const ZolPathElement* path);
  static float GetSnapSize(ZolViewer* viewer);
  /** The nearest of the lines through a candidate, by its direction, or -1 when none is near. */
  static int ChooseLineThrough(const ZolMathPoint2D& candidate, const ZolMathVector2D (&directions)[4],
                               const ZolSnappedPoint& point, ZolViewer* viewer, const ZolPathElement* path);
};
