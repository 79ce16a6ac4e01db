/*
 * Lets a selected view be dragged: Begin makes a drag command for an editor and starts it, and End
 * ends it and drops it. The commands are kept by editor, so the same view can be selected in
 * several editors at once. Begin and End have to come in pairs for the same editor, even where the
 * view cannot be dragged.
 */
#include "ZolExtensionOfDetail.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIInSelect.h"
#include "ZolISketchingManager.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"
#include "ZolQelViewInSelectCmd.h"
#include "ZolQeuEditorDictionary.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"

/** A selected view can be dragged, in each editor by a command of its own. */
class ZolEViewInSelect : public ZolIInSelect {
  ZOL_CLASS(ZolEViewInSelect);

public:
  void Begin(ZolFrmEditor* editor) override;
  void Begin() override
  {
    ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
    ZOL_ENSURE_PTR(editor);
    Begin(editor);
  }
  void End(ZolFrmEditor* editor) override;
  void End() override
  {
    ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
    ZOL_ENSURE_PTR(editor);
    End(editor);
  }

private:
  typedef ZolOwned<ZolQelViewInSelectCmd> Command;  // null where the view cannot be dragged
  ZolQeuEditorDictionary<Command> _commands;
};
ZOL_REGISTER(ZolEViewInSelect, DataExtension, ZolIInSelect, "View", "DrwDetail", "ViewWkv");
ZOL_BIND(ZolIInSelect, ZolEViewInSelect, (&ZolExtendDetail<ZolIInSelect, ZolEViewInSelect>));

void ZolEViewInSelect::Begin(ZolFrmEditor* editor)
{
  ZOL_ENSURE_PTR(editor);
  ZOL_ENSURE_TRUE(!_commands.Has(editor));
  // The entry is made before the tests below, so that End finds one even if they stop the drag;
  // its command is null until the drag has started.
  ZOL_ENSURE_TRUE(SUCCEEDED(_commands.Insert(editor)));
  ZolBaseUnknown* const view = GetImpl();
  const ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(view);
  ZOL_ENSURE_PTR(settings);
  const ZolPathElement path(view);
  // Nothing but S_OK counts as editable; another success code also means no drag.
  if (!settings->IsDirectManipulationAllowed() || ZolQelViewEditability::IsEditable(&path) != S_OK) return;

  const auto manager = ZolQeuEditorToolbox::GetUIActiveObject<ZolISketchingManager>(editor);
  ZOL_ENSURE_PTR(manager);
  Command command =
      new ZolQelViewInSelectCmd(view, editor, manager->GetInterfaceToManipulate(), ZolI2DGeoVisu::ClassId());
  // A refused command is ended at once and not stored. The entry stays null, so End does not end
  // it a second time.
  if (command->StartSelectCmd(editor) == ZolSkuManipAdapter::Refused)
    command->EndSelectCmd(editor);
  else
    *_commands.Find(editor) = std::move(command);
}

void ZolEViewInSelect::End(ZolFrmEditor* editor)
{
  Command* const command = _commands.Find(editor);
  ZOL_ENSURE_PTR(command);
  if (*command) (*command)->EndSelectCmd(editor);
  // Comes last, since command points into the dictionary. Null entries go too, or the next Begin
  // for this editor would find it taken.
  _commands.Remove(editor);
}
