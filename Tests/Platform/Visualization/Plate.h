/*
 * Declares the model object that the scene tests drag, pick and edit. It offers translation and
 * counts activations, while rotation and the panel editors answer with null.
 */
#pragma once
#include "ZolFeatureObject.h"
#include "ZolMath2D.h"

class ZolCommand;

/** A square element of a view that can be dragged and edited. */
class Plate : public ZolFeatureObject {
  ZOL_CLASS(Plate);

public:
  explicit Plate(const ZolMathPoint2D& place = {}) : ZolFeatureObject("Plate"), place(place) {}

  // ZolIEditMove2D
  ZolCommand* Translate() { return Translate(nullptr); }
  ZolCommand* Translate(ZolPathElement* path);
  ZolCommand* Rotate() { return nullptr; }
  ZolCommand* Rotate(ZolPathElement*) { return nullptr; }
  void BeginMove(ZolMathTransformation2D& move);
  void Move(ZolMathTransformation2D& move);
  void EndMove(ZolMathTransformation2D&) {}

  // ZolIEdit
  ZolCommand* Activate(ZolPathElement*);
  ZolCommand* GetInPanelEditor(ZolPathElement*) { return nullptr; }
  ZolCommand* GetPanelItem(ZolPathElement*) { return nullptr; }
  void Deactivate(ZolPathElement*) {}
  int IsActive(ZolPathElement*) { return 0; }

  // In the coordinates of the view that holds the plate, not in those of the sheet.
  ZolMathPoint2D place;
  int edits = 0;

private:
  // The place at the last BeginMove, from which Move works out the new one.
  ZolMathPoint2D _start;
};
