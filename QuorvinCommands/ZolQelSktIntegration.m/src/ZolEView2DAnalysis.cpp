// The curvature analysis of views: shown where the user works, in layouts alone.

#include "ZolA2DAnalysis.h"
#include "ZolFrmEditor.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolIWkvSheet.h"
#include "ZolQelCurvatureAnalysisObjForISO.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolView2DAnalysisListener.h"

// Ties a listener's life to the callbacks of a view's analysis and supplies the object that
// displays the curvature. The listener is started before the base class sets its callbacks on, and
// stopped before the base class sets them off; if either fails, the base class is not called.
class ZolEView2DAnalysis : public ZolA2DAnalysis {
  ZOL_CLASS(ZolEView2DAnalysis);

public:
  HRESULT GetAnalysisVisuObject(ZolBaseUnknown_var& object) override;

protected:
  HRESULT InternalSetCallbacksON() override
  {
    ZOL_CHECK_TRUE(GetListener() && SUCCEEDED(_listener->StartListening()), return E_UNEXPECTED);
    return ZolA2DAnalysis::InternalSetCallbacksON();
  }
  HRESULT InternalSetCallbacksOFF() override
  {
    ZOL_CHECK_TRUE(GetListener() && SUCCEEDED(_listener->StopListening()), return E_UNEXPECTED);
    return ZolA2DAnalysis::InternalSetCallbacksOFF();
  }

private:
  ZolView2DAnalysisListener* GetListener()
  {
    // Made at first use and then kept, so that StopListening reaches the same object that
    // StartListening registered.
    if (!_listener) _listener = ZolTake(new ZolView2DAnalysisListener(GetImpl()));
    return _listener;
  }

  ZolVar<ZolView2DAnalysisListener> _listener;
};
ZOL_REGISTER(ZolEView2DAnalysis, DataExtension, ZolA2DAnalysis, "View", "ViewWkv", "DrwDetail");

/** Dittos share the component name of details, and are no views. */
extern "C" ZolBaseUnknown* CreateBOAZolI2DAnalysisZolEView2DAnalysis(ZolBaseUnknown* impl)
{
  return ZolIView_var(impl) ? ZolFindTarget<ZolEView2DAnalysis>(ZolI2DAnalysis::ClassId(), impl) : nullptr;
}
ZOL_BIND(ZolI2DAnalysis, ZolEView2DAnalysis, CreateBOAZolI2DAnalysisZolEView2DAnalysis);

HRESULT ZolEView2DAnalysis::GetAnalysisVisuObject(ZolBaseUnknown_var& object)
{
  const ZolIView_var view = GetImpl();
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  ZolISheet_var sheet;
  view->GetSheet(sheet);
  // A view outside a layout is an ordinary case, so it is refused without a failed check, unlike a
  // missing view.
  if (!ZolIWkvSheet_var(sheet)) return E_NOTIMPL;
  const auto path = ZolTake(new ZolPathElement);
  // The path serves twice: its leaf must be this view, and the display object is then built on the
  // same path.
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(ZolFrmEditor::GetCurrentEditor(), *path);
  if (!view->IsEqual(path->GetLeafElement())) return E_NOTIMPL;
  object = ZolTake(new ZolQelCurvatureAnalysisObjForISO(path));
  return S_OK;
}
