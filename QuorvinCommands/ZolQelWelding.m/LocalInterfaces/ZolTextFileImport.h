#pragma once
#include <functional>

#include "ZolOwned.h"
#include "ZolUnicodeString.h"

class ZolDialog;
class ZolDrwPLMChooserDialog;

/** Lets the user choose a text file, and hands over what it holds. An open chooser ends with it. */
class ZolTextFileImport : public ZolCommand {
  ZOL_CLASS(ZolTextFileImport);

public:
  explicit ZolTextFileImport(std::function<void(const ZolUnicodeString& text)> take);
  ~ZolTextFileImport() override;

  /** In place of a chooser that is still open. */
  void Open(ZolDialog* parent, const ZolString& name, const ZolUnicodeString& title);
  void Close();

private:
  void ClosePLMChooser(ZolCommand* sender, ZolNotification* notification, void* data);

  std::function<void(const ZolUnicodeString& text)> _take;
  std::unique_ptr<ZolDrwPLMChooserDialog> _chooser;
};
