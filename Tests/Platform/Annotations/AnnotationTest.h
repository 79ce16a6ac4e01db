/*
 * Places a view at (50, 20) on its sheet, with an angle and scale chosen by the derived fixture,
 * and makes texts and lines in it. Coordinates given to the helpers are those of the view.
 */
#pragma once
#include <gmock/gmock.h>

#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwText.h"
#include "ZolTest.h"
#include "ZolViewObject.h"

/** A view in which annotations are made. */
class AnnotationTest : public ZolTest {
protected:
  explicit AnnotationTest(double scale = 1, double angle = 0)
  {
    view->SetPlacement({{50, 20}, angle, scale});
  }

  ZolIDrwText_var AddText(const char* text, double x = 0, double y = 0)
  {
    return factory->CreateText(x, y, text);
  }
  ZolListValZolBaseUnknown_var GetAnnotations()
  {
    /* Handed over empty, so its size afterwards is the number of annotations in the view. */
    ZolListValZolBaseUnknown_var annotations;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(annotations);
    return annotations;
  }
  ZolBaseUnknown_var AddLine(double x1, double y1, double x2, double y2)
  {
    const double start[] = {x1, y1}, end[] = {x2, y2};
    return ZolTake(view->CreateLine(start, end));
  }

  const ZolVar<ZolViewObject> view = ZolTake(new ZolViewObject("View", ZolViewObject::Front));
  /* Another interface of the same view, so it has to be declared after it. */
  const ZolIAnnBaseFactory_var factory = view;
};
