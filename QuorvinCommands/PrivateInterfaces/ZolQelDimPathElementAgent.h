#pragma once
#include "ZolIView.h"
#include "ZolQelPathElementAgent.h"

/** Picks what is to be measured. Without a view or factory of its own, an element belongs to the active view. */
class ZolQelDimPathElementAgent : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolQelDimPathElementAgent);

public:
  ZolQelDimPathElementAgent(const ZolString& name, unsigned int qelBehavior, const char* elementType,
                            std::uint64_t behavior);

  /** 0: anywhere; else OnlyInRepContext or OnlyOutsideRepContext. */
  HRESULT SetSelectionScope(unsigned scope);
  /** The view of the picked element; null without one. */
  ZolIView_var GetPickedView();

  HRESULT GetAnnSelection(ZolAnnSelection** selection, int i) override;
  HRESULT GetAnn3D2DSelection(ZolAnn3D2DSelection** selection, int i) override;

protected:
  HRESULT RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view) override;
  HRESULT RetrieveAssociatedFactoryPath(ZolPathElement* path, ZolPathElement** factoryPath) override;

private:
  int _information = 1;  // 0: circles are measured at the picked side, not at the centre
};

/** Picks the straight line that gives a direction to measure along. */
class ZolQelDimDirectionAgent : public ZolQelDimPathElementAgent {
  ZOL_CLASS(ZolQelDimDirectionAgent);

public:
  ZolQelDimDirectionAgent();

  /** Lines of other views are then refused. */
  void SetView(const ZolIView_var& view) { _view = view; }
  /** That of the last pick when none was set. */
  const ZolIView_var& GetView() const { return _view ? _view : _pickedView; }

protected:
  ZolPathElement* AfterPrecheckPath(ZolPathElement* path) override;

private:
  bool SeenAsLine(ZolPathElement* path);

  ZolIView_var _view, _pickedView;
};
