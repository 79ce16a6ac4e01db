#pragma once
#include "Zol2DBoundingBox.h"
#include "ZolExtIVisu.h"

class ZolAnnotationObject;
class ZolAnnotationRep;
class ZolFeatureObject;
class ZolLeaderCarrier;

/** How far the drawing of an element reaches, in the coordinates of what holds it. */
Zol2DBoundingBox ZolMeasureDrawing(ZolBaseUnknown* element);

/** Draws an element anew, but nothing that hangs on it. */
void ZolDrawAgain(ZolBaseUnknown* element);

/** For an element that is drawn anew: so is whatever hangs on it, directly or over others. */
void ZolDrawFollowersAgain(ZolFeatureObject& element);

/** Leaders start at the box of what carries them, so they are drawn anew with it. */
void ZolDrawLeaders(ZolLeaderCarrier& carrier, Zol2DBagRep& bag);

/** Draws an annotation with its leaders. Derived classes draw what stands in its box. */
class ZolAnnotationVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolAnnotationVisu);

public:
  ZolRep* BuildRep() override;
  /** Whatever follows the annotation is drawn anew with it. */
  int ModifyRep(const ZolNotification& notification) override;

protected:
  virtual Zol2DBagRep* CreateBag(ZolAnnotationObject& annotation);
  /** The bag takes what is no line, box or text. */
  virtual void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep& bag);
};
