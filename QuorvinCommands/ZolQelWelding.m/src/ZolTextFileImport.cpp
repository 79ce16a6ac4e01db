/*
 * Lets the user choose a text file and passes its contents to the function given at construction.
 * Open shows the chooser and listens to OK and Cancel; ClosePLMChooser handles both, closes the
 * chooser and reads the file if there is a path.
 */
#include "ZolTextFileImport.h"

#include "ZolDrwPLMChooserDialog.h"
#include "ZolWeldingDlgWindow.h"

ZOL_REGISTER(ZolTextFileImport, Implementation, ZolCommand, "ZolNull");

ZolTextFileImport::ZolTextFileImport(std::function<void(const ZolUnicodeString& text)> take)
    : ZolCommand(nullptr, "TextFileImport"), _take(std::move(take))
{}

ZolTextFileImport::~ZolTextFileImport() = default;

void ZolTextFileImport::Open(ZolDialog* parent, const ZolString& name, const ZolUnicodeString& title)
{
  ZOL_ENSURE_PTR(parent);
  // A chooser still open from an earlier call goes first, along with its callbacks, so there is
  // one at a time.
  Close();
  ZolListValZolUnicodeString labels, filters;
  labels.Append("Text Files (*.txt)");
  filters.Append("*.txt");
  _chooser = std::make_unique<ZolDrwPLMChooserDialog>();
  _chooser->Initialize(parent, this, name, title, labels, filters, true, 0);
  for (const auto get :
       {&ZolDrwPLMChooserDialog::GetDiaOKNotification, &ZolDrwPLMChooserDialog::GetDiaCANCELNotification}) {
    ZolNotification* notification = nullptr;
    ZolCommand* sender = nullptr;
    (_chooser.get()->*get)(notification, sender);
    AddAnalyseNotificationCB(sender, notification, &ZolTextFileImport::ClosePLMChooser);
  }
  _chooser->SetVisibility(ZolDlgShow);
}

void ZolTextFileImport::Close()
{
  if (!_chooser) return;
  _chooser->SetVisibility(ZolDlgHide);
  // The callbacks go before the chooser that sends their notifications is destroyed.
  RemoveAllAnalyseNotificationCB(nullptr);
  _chooser = nullptr;
}

void ZolTextFileImport::ClosePLMChooser(ZolCommand*, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(_chooser && notification);
  ZolNotification* accepted = nullptr;
  ZolCommand* chooser = nullptr;
  _chooser->GetDiaOKNotification(accepted, chooser);
  ZolUnicodeString path;
  // After Cancel the path stays empty, which is what stops the reading below.
  if (ZolNotificationKind(accepted).Matches(notification)) _chooser->GetPathFromSelection(path);
  // The path has been copied by now, since this destroys the chooser.
  Close();
  ZolUnicodeString text;
  // An empty file gives S_FALSE, so the test is for S_OK and not for success in general; the
  // former text then stays.
  if (!path.IsEmpty() && ZolWeldingDlgWindow::ReadFile(path.ToUtf8().c_str(), text) == S_OK) _take(text);
}
