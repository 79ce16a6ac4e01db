/*
 * Registers both pickers and builds the composite one. Neither adds published properties to those
 * of its base.
 */
#include "ZolVidCtlColorPicker.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlColorPicker, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolVidCtlColorCompositePicker, Implementation, ZolVidCtlColorPicker, "ZolNull");
ZOL_NUV_BUILDER(ZolVidCtlColorPicker, "ZolVidCtl") {}
ZOL_NUV_BUILDER(ZolVidCtlColorCompositePicker, "ZolVidCtlColorPicker") {}

// The last argument is ignored. The parts and the style are stored as given, without a check, and
// every show flag stays 0 until the caller sets it.
ZolVidCtlColorCompositePicker* ZolVidCtlColorCompositePicker::CreateColorPicker(ZolCommand* father,
                                                                                const ZolString& name,
                                                                                const ZolString& pickers,
                                                                                const ZolString& style, int)
{
  auto* const picker = new ZolVidCtlColorCompositePicker(father, name);
  picker->_pickers = pickers;
  picker->_style = style;
  return picker;
}
