#pragma once
#include "ZolCallbackManager.h"
#include "ZolIQelPolygon2D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"

class ZolCommand;
class ZolQel2DBoxManipAgent;

/** Lets the user reshape a rectangle of a view by handles, which go with the agent and follow the view. */
class ZolQelAreaManipAgent : public ZolEventSubscriber {
  ZOL_CLASS(ZolQelAreaManipAgent);

public:
  /** To be called once, with any two opposite corners on the sheet. */
  HRESULT Init(const ZolPathElement* view, const ZolMathPoint2D& p1, const ZolMathPoint2D& p2);
  /** Who hears of each drag, by a ZolQel2DBoxManipNotif. */
  void SetFather(ZolCommand* command);
  /** On the sheet: the corners where x and y of the view are least, and greatest. */
  HRESULT GetArea(ZolMathPoint2D& lowerLeft, ZolMathPoint2D& upperRight) const;

private:
  void PlaceOnSheet();
  void OnViewEvent(const char* event, void* publisher, ZolNotification*, void* data, int id);

  ZolVar<ZolPathElement> _view;
  /** In the coordinates of the view, along whose axes it stays when the view is turned. */
  ZolIQelPolygon2D_var _polygon;
  ZolQozCoordConverter _converter;  // of the view
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
};
