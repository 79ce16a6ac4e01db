/*
 * Moves the name texts of the selected views, either to a place given by number or to the one the
 * drafting standard sets. The number arrives when the command is created and stays fixed.
 * CollectObjects turns a picked path into the views concerned, and ProcessObjects then has the
 * text of each one placed by ZolDlcViewTextToolbox. What the list carries from one to the other is
 * therefore views, not texts.
 */
#include "ZolDlcViewTextToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQesMasterViewObject.h"
#include "ZolIQesViewText.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolIView.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQeuServices.h"

/** Puts the name texts of views back in their place. */
class ZolQelViewTextAlignmentCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelViewTextAlignmentCmd);
  ZOL_CATALOG(ZolQelViewTextAlignmentCmd, ZolQelOneShotCmdAdapt);

public:
  /** A number in place of a pointer: where to, as ZolDlcViewTextToolbox says; 0 as the drafting standard says. */
  explicit ZolQelViewTextAlignmentCmd(void* alignment);

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  const int _alignment;
};
ZOL_REGISTER(ZolQelViewTextAlignmentCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelViewTextAlignmentCmd, void*);

// The cast goes through an integer as wide as a pointer, because a direct cast to int is rejected
// where pointers are wider.
ZolQelViewTextAlignmentCmd::ZolQelViewTextAlignmentCmd(void* alignment)
    : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand),
      _alignment(static_cast<int>(reinterpret_cast<std::intptr_t>(alignment)))
{
  const auto view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(ZolFrmEditor::GetCurrentEditor());
  ZOL_ENSURE_HANDLER(view);
  // Only placing by the standard depends on the standard's version. If that does not fit, the
  // command asks for its own end; with a number other than 0 the version is not even asked for.
  if (!_alignment && !ZolQeuServices::IsStandardVersionCompatibleForViewText(view))
    RequestDelayedDestruction();
}

ZolPathElementAgent* ZolQelViewTextAlignmentCmd::CreateSelectionAgent()
{
  auto* const agent =
      new ZolPathElementAgent("ViewTextAlignMentSelectionAgent", nullptr, PicksOne | TakesSeveral);
  agent->SetElementType(ZolIDftContextualMenuInfos::ClassName());
  return agent;
}

/** The view whose name the text shows; null is reported. */
static ZolBaseUnknown_var GetViewOfText(const ZolBaseUnknown_var& text)
{
  const ZolIDrwEltInView_var element = text;
  ZOL_CHECK_HANDLER(element, return nullptr);
  ZolBaseUnknown_var holder;
  // The environment variable selects the way from the text to its holder: through the element's
  // view or through the view text interface. Both ways meet again below, where the holder has to
  // lead to the view.
  if (ZolGetEnv("Zol_QVT_EltInView")) {
    ZolIView_var around;
    element->GetView(around);
    holder = around;
  } else {
    const ZolIQesViewText_var name = text;
    ZOL_CHECK_HANDLER(name, return nullptr);
    name->GetView(holder);
  }
  const ZolIQesMasterViewObject_var object = holder;
  ZOL_CHECK_HANDLER(object, return nullptr);
  ZolBaseUnknown_var view;
  ZOL_CHECK_TRUE(SUCCEEDED(object->GetView(view)), return nullptr);
  return view;
}

// Accepts a component, which may stand for several views, or a single view text. S_FALSE means
// that there is nothing to place, E_UNEXPECTED that the pick could not be resolved.
HRESULT ZolQelViewTextAlignmentCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolBaseUnknown_var picked = path->GetLeafElement();
  ZOL_CHECK_HANDLER(ZolIDftContextualMenuInfos_var(picked), return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var views;
  if (const ZolIQesViewsOfComponent_var component = picked) {
    ZOL_CHECK_TRUE(SUCCEEDED(component->GetViews(views, nullptr)), return E_UNEXPECTED);
  } else {
    // Tested before GetViewOfText, which would report an ordinary text as an error.
    if (!ZolQeuServices::IsAViewText(picked)) return S_FALSE;
    const ZolBaseUnknown_var view = GetViewOfText(picked);
    if (!view) return E_UNEXPECTED;
    views.Append(view);
  }
  // The list counts from 1, hence the bounds. Running backwards appends the views in reverse:
  // three views arrive as 3, 2, 1.
  for (int i = views.Size(); i >= 1; --i) {
    const ZolIDftContextualMenuInfos_var infos = views[i];
    ZOL_CHECK_HANDLER(infos, continue);
    // Views that refuse the alignment are left out here, so ProcessObjects need not ask again.
    if (!infos->IsViewTextAlignmentRefused()) list.Append(views[i]);
  }
  // Counts the whole list, including entries that were in it before this call.
  return list.Size() ? S_OK : S_FALSE;
}

HRESULT ZolQelViewTextAlignmentCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  const ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  // A copy that is not const, because the toolbox calls take its address.
  ZolPathElement active = editor->GetUIActiveObject();
  for (const ZolBaseUnknown_var& view : list) {
    const HRESULT result = _alignment
                               ? ZolDlcViewTextToolbox::PositionViewText(view, &active, _alignment)
                               : ZolDlcViewTextToolbox::PositionViewTextAccordingToStandard(view, &active);
    // No action is given for a failure, so the loop goes on with the next view, and the method
    // still returns S_OK.
    ZOL_CHECK_TRUE(SUCCEEDED(result));
  }
  return S_OK;
}
