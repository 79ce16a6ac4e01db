#pragma once
#include "ZolVidCtl.h"

class ZolVidLayGrid;

/** A section of a panel with a title and a help text. Style sheets make it by its class name. */
class ZolQelSectionVid : public ZolVidCtl {
  ZOL_CLASS(ZolQelSectionVid);

public:
  ZolQelSectionVid() { SetCustomStyle("ZolQelSectionVid.nuvstyle", "Default", ""); }
  ZolUnicodeString GetTitle() const { return _title; }
  ZolUnicodeString GetHelp() const { return _help; }

protected:
  void TemplateDataUpdated() override;

private:
  ZolVidLayGrid* _backgroundExpander = nullptr;
  ZolUnicodeString _title, _help;
};
