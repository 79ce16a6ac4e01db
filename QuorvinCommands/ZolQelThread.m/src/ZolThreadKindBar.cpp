/*
 * Creates the bar with buttons valued 1 and 0, sets the kind and shows it in the editor.
 */
#include "ZolThreadKindBar.h"

#include "ZolDialogAgent.h"
#include "ZolFrmEditor.h"

bool ZolThreadKindBar::Show(ZolFrmEditor* editor, int kind)
{
  Create("SystemBar", "SystemBarRessource");
  if (!*this) return false;
  Add("Tap", 1);
  Add("Thread", 0);
  SetValue(kind);
  editor->GetSDO()->AddElement(*this);
  return true;
}
