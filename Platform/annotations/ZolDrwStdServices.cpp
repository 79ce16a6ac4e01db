/*
 * Finds the standard and the style manager of the view in which the user works, and offers fixed
 * lists of fonts and sizes. GetStyleManagerFromCurrentView relies on GetStandardFromCurrentView,
 * which tries the current editor first and then that of the active command. The two methods that
 * choose a usual font or size work on the list they are given, whatever its source.
 */
#include "ZolDrwStdServices.h"

#include "ZolCommand.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolQeuEditorToolbox.h"

HRESULT ZolDrwStdServices::GetStandardFromCurrentView(ZolIDftStandard** standard)
{
  ZOL_CHECK_PTR(standard, return E_UNEXPECTED);
  *standard = nullptr;
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return E_FAIL;
  auto view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDftElementWithStandard>(editor);
  // The panel of a command is used also while the window of a part is open.
  const ZolCommand* const command = ZolEngine::GetActiveCommand();
  if (!view && command && command->GetEditor())
    view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIDftElementWithStandard>(command->GetEditor());
  return view ? view->GetStandard(standard) : E_FAIL;
}

HRESULT ZolDrwStdServices::GetStyleManagerFromCurrentView(ZolIDftStyleManager** styles)
{
  ZOL_CHECK_PTR(styles, return E_UNEXPECTED);
  *styles = nullptr;
  ZolIDftStandard* standard = nullptr;
  if (FAILED(GetStandardFromCurrentView(&standard))) return E_FAIL;
  *styles = ZolIDftStyleManager_var::__CastTo(ZolTake(standard));
  return S_OK;
}

ZolListValZolUnicodeString ZolDrwStdServices::GetStdFontNameList()
{
  ZolListValZolUnicodeString names;
  for (const char* name : {"Vsk Regular.ttf", "Swiss.pfb", "Dutch.pfb", "Coure.pfb"}) names.Append(name);
  return names;
}

ZolListOfDouble ZolDrwStdServices::GetStdFontSizeList()
{
  ZolListOfDouble sizes;
  for (const double size : {2.5, 3.5, 5.0, 7.0, 10.0}) sizes.Append(size);
  return sizes;
}

ZolUnicodeString ZolDrwStdServices::GetStdFontName(const ZolListValZolUnicodeString& names)
{
  // Lists count from 1, so this is the first name; an empty list gives an empty string.
  return names.Size() ? names[1] : ZolUnicodeString();
}

double ZolDrwStdServices::GetStdFontSize(const ZolListOfDouble& sizes)
{
  constexpr double Usual = 3.5;
  // 3.5 where the list has it or is empty, else the first size: 2.5 and 5 give 2.5.
  return sizes.Locate(Usual) || !sizes.Size() ? Usual : sizes[1];
}
