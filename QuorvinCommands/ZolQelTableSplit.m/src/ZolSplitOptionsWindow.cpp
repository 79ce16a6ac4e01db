#include "ZolSplitOptionsWindow.h"

#include "ZolMsgCatalog.h"
#include "ZolQelSplitTableVID.h"

ZolSplitOptionsWindow::ZolSplitOptionsWindow(ZolCommand* father, const ZolString& name, unsigned style,
                                             const ZolString& repositoryName)
    : ZolVidFraDialog(father, name)
{
  auto* const panel = new ZolQelSplitTableVID;
  panel->SetFather(father);
  panel->SetStyle(style);
  if (!repositoryName.IsEmpty()) panel->SetRepositoryName(repositoryName);
  panel->Build();

  SetCloseButtonFlag(1);
  SetStandardButtons(OK | Cancel);
  SetDefaultButton(OK);
  SetEscapeButton(Cancel);
  SetApplicativeWidget(panel);
  SetTitle(ZolMsgCatalog::BuildMessage(ZolQelSplitTableVID::ClassName(), "Title"));
  SetCompactFlag(1);
  SetResizableFlag(0);
  SetModalFlag(1);
  AddHandler(AcceptButtonClicked(), ZolNUVMethodHandler(this, &ZolSplitOptionsWindow::OnAccept));
  AddHandler(RejectButtonClicked(), ZolNUVMethodHandler(this, &ZolSplitOptionsWindow::OnLeave));
  AddHandler(Closed(), ZolNUVMethodHandler(this, &ZolSplitOptionsWindow::OnLeave));
}

ZolQelSplitTableVID* ZolSplitOptionsWindow::GetPanel() const
{
  return dynamic_cast<ZolQelSplitTableVID*>(GetApplicativeWidget());
}

void ZolSplitOptionsWindow::OnAccept(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  GetPanel()->WritePreferences();
  SetVisibleFlag(0);
}
