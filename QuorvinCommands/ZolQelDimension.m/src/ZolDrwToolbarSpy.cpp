#include "ZolDrwToolbarSpy.h"

#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwPropTBManager.h"

ZOL_REGISTER(ZolDrwToolbarSpy, Implementation, ZolEventSubscriber, "ZolNull");

ZolDrwToolbarSpy::ZolDrwToolbarSpy(ZolFrmEditor* editor) : _toolbar(editor) {}
ZolDrwToolbarSpy::~ZolDrwToolbarSpy() = default;
void ZolDrwToolbarSpy::Capture(const ZolIDrwDimDimension_var&) {}
void ZolDrwToolbarSpy::Apply(const ZolIDrwDimDimension_var&) {}
void ZolDrwToolbarSpy::Attach(const ZolIDrwDimDimension_var&, Kind) {}
void ZolDrwToolbarSpy::Forget(const ZolIDrwDimDimension_var&) {}
