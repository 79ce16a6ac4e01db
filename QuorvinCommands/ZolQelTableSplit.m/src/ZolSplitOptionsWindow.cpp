/*
 * Wraps the table split options panel in a modal dialog: OK writes the panel's preferences and
 * hides the window, while Cancel and closing the window both end in OnLeave.
 */
#include "ZolSplitOptionsWindow.h"

#include "ZolMsgCatalog.h"
#include "ZolQelSplitTableVID.h"
#include "ZolWindowLook.h"

ZolSplitOptionsWindow::ZolSplitOptionsWindow(ZolCommand* father, const ZolString& name, unsigned style,
                                             const ZolString& repositoryName)
    : ZolVidFraDialog(father, name)
{
  auto* const panel = new ZolQelSplitTableVID;
  panel->SetFather(father);
  panel->SetStyle(style);
  // An empty name is not passed on, so the panel keeps its own setting.
  if (!repositoryName.IsEmpty()) panel->SetRepositoryName(repositoryName);
  panel->Build();

  ZolSetLook(*this, {.title = ZolMsgCatalog::BuildMessage(ZolQelSplitTableVID::ClassName(), "Title"),
                     .isCompact = true,
                     .isModal = true});
  ZolAddOkAndCancel(*this, this, &ZolSplitOptionsWindow::OnAccept, &ZolSplitOptionsWindow::OnLeave);
  SetApplicativeWidget(panel);
  AddHandler(Closed(), ZolNUVMethodHandler(this, &ZolSplitOptionsWindow::OnLeave));
}

ZolQelSplitTableVID* ZolSplitOptionsWindow::GetPanel() const
{
  // No member keeps the panel; OnAccept relies on the constructor having set it as applicative
  // widget.
  return dynamic_cast<ZolQelSplitTableVID*>(GetApplicativeWidget());
}

void ZolSplitOptionsWindow::OnAccept(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  GetPanel()->WritePreferences();
  SetVisibleFlag(0);
}
