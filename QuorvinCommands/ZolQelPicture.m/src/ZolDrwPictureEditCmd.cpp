/*
 * Opens a panel on the image of one picture and, for a pixel image, writes the edited image back
 * on OK. BuildGraph creates the panel first, then binds its notifications to two agents, each with
 * its own transition out of the single state. Only the transition of the OK agent runs
 * Action_ApplyImage, which takes the result from the panel while that is still held.
 */
#include "ZolDrwPictureEditCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIAlias.h"
#include "ZolImageDialogs.h"

ZOL_REGISTER(ZolDrwPictureEditCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwPictureEditCmd);

ZolDrwPictureEditCmd::ZolDrwPictureEditCmd(ZolISpecObject_var picture, ZolCommandMode mode)
    : ZolStateCommand(ClassName(), 0, mode), _picture(picture)
{
  ZOL_CHECK_HANDLER(_picture);
  Need(_picture);
}

ZolDrwPictureEditCmd::~ZolDrwPictureEditCmd() = default;

void ZolDrwPictureEditCmd::BuildGraph()
{
  _panel = CreatePanel();
  // Without a panel there are no notifications to bind, so the command gives up before it builds
  // any state.
  if (!_panel) return RequestDelayedDestruction();
  _okAgent = new ZolDialogAgent("OKOnEditorPanel");
  _cancelAgent = new ZolDialogAgent("CANCELOnEditorPanel");
  // There is nothing to write back of vectors: their OK only closes the panel.
  const bool isEdited = dynamic_cast<ZolMMediaImageDlgEdit*>(_panel.Get());
  (isEdited ? _okAgent : _cancelAgent)->AcceptOnNotify(_panel, _panel->GetDiaOKNotification());
  _cancelAgent->AcceptOnNotify(_panel, _panel->GetDiaCANCELNotification());
  _cancelAgent->AcceptOnNotify(_panel, _panel->GetWindCloseNotification());
  _panel->SetFather(this);
  _panel->SetVisibility(ZolDlgShow);

  ZolDialogState* const state = GetInitialState("FirstState");
  state->AddDialogAgent(_okAgent);
  state->AddDialogAgent(_cancelAgent);
  AddTransition(state, nullptr, IsOutputSetCondition(_okAgent), Action(&ZolDrwPictureEditCmd::Action_ApplyImage));
  AddTransition(state, nullptr, IsOutputSetCondition(_cancelAgent));
}

// ZolTake takes over the reference that the picture hands out through the raw pointer.
ZolVar<ZolImage> ZolDrwPictureEditCmd::GetImage() const
{
  ZolBaseUnknown* image = nullptr;
  if (_picture) _picture->GetImage(image);
  return ZolSysDynamicCast<ZolImage>(ZolTake(image));
}

// Needs a current window, an image and an alias, whose text becomes the panel's id. The type of
// the image decides which panel is made; an image that is neither vector nor pixel gives null.
ZolDlgDialog* ZolDrwPictureEditCmd::CreatePanel()
{
  ZOL_CHECK_HANDLER(_picture, return nullptr);
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  ZOL_CHECK_PTR(window, return nullptr);
  const ZolVar<ZolImage> image = GetImage();
  const ZolIAlias_var alias = _picture;
  ZOL_CHECK_TRUE(image && alias, return nullptr);
  ZolUnicodeString name;
  alias->GetAlias(name);
  const ZolString id = name.ToUtf8().c_str();

  if (auto* const vectors = ZolSysDynamicCast<ZolVectorImage>(image)) {
    double width = 1, height = 1, x = 1, y = 1;
    ZOL_CHECK_TRUE(SUCCEEDED(_picture->GetSize(width, height)) && SUCCEEDED(_picture->GetScale(x, y)),
                   return nullptr);
    // The scale is a percentage: a width of 80 at a scale of 50 gives 40. The image gets this size
    // before the panel receives it.
    vectors->SetSize(static_cast<float>(x * width / 100), static_cast<float>(y * height / 100));
    return new ZolVectorImageDlgInfo(window, id, vectors);
  }
  auto* const pixels = ZolSysDynamicCast<ZolPixelImage>(image);
  ZOL_CHECK_PTR(pixels, return nullptr);
  return new ZolMMediaImageDlgEdit(window, id, pixels, 0x400);
}

unsigned char ZolDrwPictureEditCmd::Action_ApplyImage(void*)
{
  const ZolVar<ZolPixelImage> former = ZolSysDynamicCast<ZolPixelImage>(GetImage());
  const auto* const panel = dynamic_cast<ZolMMediaImageDlgEdit*>(_panel.Get());
  ZOL_CHECK_PTR(former && panel && panel->GetImage(), return true);
  // The duplicate is made in the format of the former image, so editing does not change the format
  // the picture holds. The picture gets this copy and not the panel's own image.
  const auto edited = ZolTake(panel->GetImage()->Duplicate(former->GetFormat()));
  ZOL_CHECK_PTR(edited, return true);
  _picture->SetImage(edited);
  ZolDfsVisuEventsToolbox::DispatchModify(_picture);
  return true;
}
