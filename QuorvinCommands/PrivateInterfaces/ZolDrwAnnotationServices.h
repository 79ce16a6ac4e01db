#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

class Zol2DRep;
class Zol3x3Matrix;
class ZolCommand;
class ZolMathVector2D;
class ZolNotification;
class ZolPathElement;
ZOL_FORWARD(IDMCurve2D, ZolIAnnLockAccess, ZolIDftStyle, ZolIDrwAnnotation, ZolIDrwAnnotationComponent,
            ZolIDrwEltWithLeader, ZolIDrwLeader);

enum ZolAssProjectingMode : int;
enum ZolAssPositioningBehavior : int;

/** Services on annotations that have just been placed or edited. Nothing is kept between two calls. */
class ZolDrwAnnotationServices {
public:
  // Links to the element that an annotation stands on

  static HRESULT CreateAssociativePosition(ZolBaseUnknown_var& annotation, ZolBaseUnknown_var& reference,
                                           unsigned char placed, ZolAssPositioningBehavior behavior,
                                           ZolAssProjectingMode mode);
  /** The whole step after a placement. S_FALSE without a reference; then nothing is done. */
  static HRESULT ManageAssociativity(ZolPathElement* annotation, ZolBaseUnknown_var& reference,
                                     ZolBaseUnknown_var& associationInfos, unsigned char onLeader);
  static HRESULT OrientAnnotationOnRef(ZolIDrwAnnotation* annotation, ZolBaseUnknown* reference);
  /** With Alt among the keys held, a quarter turn is added to `degrees`. */
  static HRESULT OrientAnnotationHV(ZolIDrwAnnotation_var annotation, int modifiers, double degrees);
  /** Whether the annotation or one of its leaders has an associative link. */
  static unsigned char HasAssocLink(ZolBaseUnknown_var& annotation);
  /** Texts, tables and symbols do, unless the user has set otherwise. */
  static unsigned char HangsOnAttachmentPointsOnly(const ZolBaseUnknown_var& annotation);
  static HRESULT GetProjectingModeOnDimensionFromPath(ZolPathElement* path, ZolAssProjectingMode& mode);
  static HRESULT GetParameterOnSelectDimension(ZolPathElement* path, int& main, int& sub, int& number);
  static void GetCurveFromFeatureAssoc(ZolBaseUnknown_var& feature, IDMCurve2D_var& curve);
  /** The caller deletes the vector; null when the feature has no direction there. */
  static ZolMathVector2D* GetPerpendicularFromFeatureAssoc(ZolBaseUnknown_var feature, ZolMathPoint2D& point,
                                                           ZolAssProjectingMode mode);
  /** A locked annotation also shows the user a notice. */
  static unsigned char IsAnnotationLocked(const ZolIAnnLockAccess_var& annotation);

  /** What a leader belongs to, over the leaders from which it branches. Anything else stands for itself. */
  static ZolBaseUnknown_var GetCarrier(const ZolBaseUnknown_var& leader);

  // Leaders that stay horizontal or vertical

  /** Ties the leader's end to the reference at (x, y). S_OK only for the horizontal or vertical behaviour, which
   * `horVer` asks for and Control inverts. */
  static HRESULT ManageAssociativityHorVer(ZolIDrwAnnotation_var annotation, ZolIDrwLeader_var leader,
                                           int modifiers, ZolBaseUnknown_var reference, int horVer, double x,
                                           double y, int placementMode, double leaderValue,
                                           int anchorLocation);
  static ZolMathLine2D GetLineFromCurrentDelta(ZolIDrwLeader_var leader, ZolIDrwEltWithLeader_var element,
                                               ZolIDrwAnnotation_var annotation, int placementMode);
  /** The allowed anchor location nearest to the point, 0 when there is none. */
  static int GetNearestLdrAnchorLoc(ZolIDrwEltWithLeader_var element, ZolIDrwLeader_var leader,
                                    ZolMathPoint2D& point, int requestedLocation);
  /** The text of a tolerance whose leader starts on the right runs to the left. */
  static void AlignGDTTextOnLeaderAnchor(const ZolIDrwAnnotation_var& annotation, int anchorLocation);

  // Placing against something else

  /** `distance` is measured on paper. */
  static HRESULT PositionAnnotToAnnot(ZolBaseUnknown* annotation, ZolBaseUnknown* target,
                                      ZolPathElement& path, double distance);
  /** While Shift is held, snaps a dragged break point so that the leader runs along the annotation's axes. */
  static HRESULT ManageLeaderPointPosition(ZolCommand* command, ZolNotification* notification,
                                           ZolIDrwAnnotationComponent_var annotation,
                                           ZolIDrwLeader_var leader, int pointNumber,
                                           ZolMathPoint2D& position);
  static HRESULT GetClosestPoint(ZolMathPoint2D& point, const ZolListPtrZolMathPoint2D& candidates);

  // Datum targets, styles, representations

  /** The new text takes over the text of the datum target that was picked at `point`. */
  static HRESULT InitializeTextOnDatumTarget(ZolBaseUnknown_var& text, ZolBaseUnknown_var& datumTarget,
                                             ZolMathPoint2D& point);
  static HRESULT GetCurrentStyle(const ZolUnicodeString& styleType, ZolIDftStyle** style);
  /** At the end of new leaders, by the current style of that type; -1 when it names none. */
  static int GetLeaderSymbol(const ZolUnicodeString& styleType);
  /** The transformation of a representation's fathers up to a ditto. */
  static HRESULT GetParentMatrix(Zol2DRep* rep, Zol3x3Matrix* matrix, int number);

private:
  static unsigned char LeadersHaveAssocLink(ZolIDrwEltWithLeader_var& element);
  static HRESULT ManageAssocPosWithoutAssocOrient(ZolIDrwLeader* leader, ZolBaseUnknown* reference,
                                                  double* const point, ZolAssProjectingMode mode);
  static HRESULT ManageAssocOrientWithoutAssocPos(ZolIDrwLeader* leader, ZolBaseUnknown* reference,
                                                  double* const point, ZolAssProjectingMode mode);
};
