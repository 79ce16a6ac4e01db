#pragma once
#include "ZolBaseUnknown.h"

class ZolAnnLegendTableColumnMappingStrategy;
class ZolAnnLegendTableFiller;
ZOL_FORWARD(ZolIAnnPresentationContainerVisitor);

/**
 * Gathers the labels of the containers that accept it. Labels with the same content and legend are one item. What has been
 * deleted since does not count.
 */
class ZolIAnnPresentationContainerVisitor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnPresentationContainerVisitor);

public:
  static ZolIAnnPresentationContainerVisitor_var CreateVisitorInstance();

  virtual void Reset() = 0;
  /** Called by the containers. A view that was visited already adds nothing. */
  virtual HRESULT VisitView(ZolBaseUnknown* view) = 0;
  virtual int GetNumberOfItems() = 0;
  /** Writes what has been gathered into a table; a new reference, or null without a strategy. */
  virtual ZolAnnLegendTableFiller* CreateFiller(ZolAnnLegendTableColumnMappingStrategy* strategy) = 0;
};
