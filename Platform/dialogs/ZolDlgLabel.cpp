#include "ZolDlgLabel.h"

#include "ZolDlgFrame.h"
#include "ZolDlgSeparator.h"
#include "ZolDlgToolsOptionsFrame.h"
#include "ZolDlgToolsOptionsFrame1.h"
#include "ZolDrwPropertiesTitle.h"

ZOL_REGISTER(ZolDlgFrame, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDrwPropertiesTitle, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgToolsOptionsFrame, Implementation, ZolDlgFrame, "ZolNull");
ZOL_REGISTER(ZolDlgToolsOptionsFrame1, Implementation, ZolDlgFrame, "ZolNull");
ZOL_REGISTER(ZolDlgLabel, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolDlgSeparator, Implementation, ZolDialog, "ZolNull");
