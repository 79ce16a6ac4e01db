#pragma once
#include "Zol2DBasePathElementAgent.h"
#include "ZolIQelPathElementAgentContextSpecific.h"

class ZolAnn3D2DSelection;

/** Picks elements for annotations and dimensions. What depends on the place of the pick is answered by the context that
 * holds the element. */
class ZolQelPathElementAgent : public Zol2DBasePathElementAgent {
  ZOL_CLASS(ZolQelPathElementAgent);

public:
  ZolQelPathElementAgent(const ZolString& name, unsigned int qelBehavior, const char* elementType,
                         std::uint64_t behavior);

  /** A new record of a selected element for the annotation modeler; the caller owns it. */
  virtual HRESULT GetAnn3D2DSelection(ZolAnn3D2DSelection** selection, int i);
  virtual HRESULT GetAnnSelection(ZolAnnSelection** selection, int i);

  ZolPathElement* AfterPrecheckPath(ZolPathElement* path) override;
  /** Center lines and axes, which belong to the edges that they cross. */
  bool GivesWay(const ZolPathElement& path) const override;

protected:
  HRESULT RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view) override;
  HRESULT RetrieveAssociatedFactoryPath(ZolPathElement* path, ZolPathElement** factoryPath) override;

  /** The object on the path that answers for its context; E_FAIL without one. */
  HRESULT GetContextFeature(ZolPathElement* path, ZolBaseUnknown_var& feature);
  HRESULT GetAnn3D2DSelection(ZolPathElement* path, const ZolMathPoint2D& point,
                              ZolAnn3D2DSelection** selection);
  HRESULT GetAnnSelection(ZolPathElement* path, const ZolMathPoint2D& point, ZolAnnSelection** selection);

private:
  HRESULT GetContext(ZolPathElement* path, ZolIQelPathElementAgentContextSpecific_var& context);
  template <class Selection>
  HRESULT MakeSelection(int i, Selection** selection);
  template <class Selection>
  HRESULT MakeSelection(ZolPathElement* path, const ZolMathPoint2D& point, Selection** selection);
  virtual HRESULT GetViewAndFeature(ZolPathElement* path, ZolBaseUnknown_var& view,
                                    ZolBaseUnknown_var& feature);
};
