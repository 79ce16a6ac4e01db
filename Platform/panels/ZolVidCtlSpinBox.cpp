/*
 * Registers the whole and the real spin box and gives both the same properties and change event.
 * The logic sits in the shared class template, so only the number type differs here.
 */
#include "ZolVidCtlSpinBox.h"

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidCtlSpinBox, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolVidCtlDoubleSpinBox, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlSpinBox, ValueChanged, "ValueChanged", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlDoubleSpinBox, ValueChanged, "ValueChanged", FromWidget, ZolNUVEventArgs);

// W must offer the limits, step and value as accessors; type must name the number type they use,
// because it is passed on as plain text.
template <class W>
static void Describe(ZolNUVMetaClassBuilder* builder, const char* type)
{
  builder->AddProperty("Minimum", type, ZolNUVGet<&W::GetMinimum>, ZolNUVSet<&W::SetMinimum>);
  builder->AddProperty("Maximum", type, ZolNUVGet<&W::GetMaximum>, ZolNUVSet<&W::SetMaximum>);
  builder->AddProperty("Step", type, ZolNUVGet<&W::GetStep>, ZolNUVSet<&W::SetStep>);
  builder->AddProperty("Value", type, ZolNUVGet<&W::GetValue>, ZolNUVSet<&W::SetValue>);
  builder->AddEvent("ValueChanged", &W::ValueChanged);
}

ZOL_NUV_BUILDER(ZolVidCtlSpinBox, "ZolVidCtl") { Describe<ZolVidCtlSpinBox>(builder, "int"); }
ZOL_NUV_BUILDER(ZolVidCtlDoubleSpinBox, "ZolVidCtl") { Describe<ZolVidCtlDoubleSpinBox>(builder, "double"); }
