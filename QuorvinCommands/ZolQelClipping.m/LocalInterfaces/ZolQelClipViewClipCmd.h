#pragma once
#include "ZolHeldMode.h"
#include "ZolIQelPolyline2D.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolSwitchBar.h"

class Zol2DPointIndication;
class ZolAgentSet;
class ZolComDYSGenericCircleCtrRds;
class ZolComDYSGenericGeomCreation;
class ZolComDYSGenericLine;
class ZolDrwContextualMenuAgent;
class ZolIndicationAgent;
class ZolPathElementAgent;
class ZolQozCoordConverter;
ZOL_FORWARD(ZolIWkvClipping);

/**
 * Clips a view: the user picks it and draws a circle or a polygon, outside of which nothing is shown any more. A polygon is
 * closed by a click on its first apex or by a double click. Then the view is handed to the command that reshapes its profile.
 */
class ZolQelClipViewClipCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelClipViewClipCmd);
  ZOL_CATALOG(ZolWkvClipViewClipCmd, ZolStateCommand);

public:
  explicit ZolQelClipViewClipCmd(ZolCommandMode mode = ZolExclusiveCommand);
  ~ZolQelClipViewClipCmd() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

protected:
  void HideWork() override;
  void ShowWork() override;

private:
  enum ProfileType : int { CircularProfile = 1, PolygonalProfile = 2 };

  void CreateAgents();

  // The view
  unsigned char Filter_ViewAcquisition(ZolDialogAgent*, void*);
  unsigned char Action_SetViewToClip(void*);
  unsigned char Condition_CircleCreation(void*);
  unsigned char Condition_LineCreation(void*);
  unsigned char Action_RemoveClipProfile(void*);
  void Action_SetNoFarElemsMode();

  // The kind of profile
  unsigned char Condition_OtherProfileType(void*);
  void Action_ChangeProfileType();
  void Context_ChangeProfileType(ZolCommand*, ZolNotification*, void* item);
  void RefreshSDOAgents();

  // The profile
  unsigned char Action_CreateCircularProfile(void*);
  unsigned char Action_AddApex(void*);
  unsigned char Action_DrawPolyline(void*);
  unsigned char Condition_CursorNearPolygonClosure(void*);
  void Action_SnapToPolygonClosure();
  unsigned char Condition_PolygonCreation(void*);
  unsigned char Action_CreatePolygonalProfile(void*);
  HRESULT DisplayErrorMsg_ComplexProfile();
  void ErasePolyline();

  ZolIWkvClipping_var GetClipping() const;
  double GetTolerance() const;
  bool IsViewInWkv() const;
  /** From the coordinates in which the agents draw to those of the view, and back. */
  ZolMathPoint2D ToView(ZolMathPoint2D drawn) const;
  ZolMathPoint2D ToDrawn(ZolMathPoint2D inView) const;
  ZolMathPoint2D ToSheet(ZolMathPoint2D inView) const;
  ZolListValZolMathPoint2D GetApexesOnSheet() const;
  bool HasApexAt(const ZolMathPoint2D& inView) const;
  /** Whether two points of the view are one for the user's eye. */
  bool IsCoincidenceDetected(const ZolMathPoint2D& first, const ZolMathPoint2D& second) const;

  ZolListValZolMathPoint2D _apexes;  // in view coordinates
  ZolVar<ZolPathElement> _viewPath;
  int _profileType = CircularProfile;
  bool _undoesAtEnd = true;  // until a profile is written

  ZolOwned<ZolPathElementAgent> _viewAgent;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
  ZolSwitchBar _switch;
  ZolOwned<ZolDialogAgent> _dummyAgent;
  ZolOwned<ZolComDYSGenericCircleCtrRds> _circleAgent;
  ZolOwned<ZolComDYSGenericLine> _lineAgent, _polygonAgent;  // the first side, and those that follow
  ZolOwned<Zol2DPointIndication> _doubleClickAgent;
  ZolOwned<ZolIndicationAgent> _closureAgent;  // where the mouse is
  ZolOwned<ZolAgentSet> _agentSet;
  ZolIQelPolyline2D_var _polyline;
  ZolHeldMode _dynamicMode;
};
