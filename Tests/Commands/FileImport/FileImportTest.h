#pragma once
#include <fstream>

#include "ViewTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"

/** Imports files that it writes itself into a view at (0, 0). */
class FileImportTest : public ViewTest {
protected:
  ~FileImportTest() override;

  std::string WriteFile(const std::string& name, const std::string& content);
  static ZolDialog* GetChooser() { return ZolDlgDriver::Windows().back(); }
  /** Starts the command and chooses the file. */
  static void Import(const std::string& path);

  ZolBaseUnknown_var GetMainView() const;
  /** What lies on the sheet itself, an element a line, in millimetres and tenths. */
  std::string GetContent() const;
  static std::string GetMessages();

private:
  std::vector<std::string> _files;
};
