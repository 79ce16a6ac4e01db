#include "ZolVidCtl.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolNUVTemplate.h"

ZOL_REGISTER(ZolVidCtl, Implementation, ZolVidWidget, "ZolNull");
ZOL_TIE(ZolINUVPresenter, ZolVidCtl);
ZOL_NUV_BUILDER(ZolVidCtl, "ZolVidWidget") {}

ZolVidCtl::ZolVidCtl(ZolCommand* father, const ZolString& name) : ZolVidWidget(father, name) {}

ZolVidCtl::ZolVidCtl() = default;

ZolVidCtl::~ZolVidCtl() = default;

HRESULT ZolVidCtl::SetCustomStyle(const ZolString& sheet, const ZolString& style, const ZolUnicodeString&)
{
  DropStyle();
  const ZolNUVStyle* const found = ZolNUVStyleSheet::FindStyle(sheet, style);
  ZOL_NUV_CHECK_PTR(found, sheet + ", " + style, return E_FAIL);
  ApplyStyle(*found, this);
  return S_OK;
}

void ZolVidCtl::ApplyStyle(const ZolNUVStyle& style, ZolBaseUnknown* source)
{
  const auto made = std::make_shared<ZolNUVTemplate>(style, source, this);
  _template = made;
  TemplateDataUpdated();
  if (_template == made) made->Bind();
}

ZolVidCtl* ZolVidCtl::CreateFromDataTemplate(const ZolString& sheet, const ZolString& name,
                                             const ZolBaseUnknown_var& data)
{
  const ZolNUVStyle* const found = ZolNUVStyleSheet::FindTemplate(sheet, name);
  ZOL_NUV_CHECK_PTR(found, sheet + ", " + name, return nullptr);
  auto* const control = new ZolVidCtl(nullptr, name);
  control->_child = data;  // not its content, even when the data object is a widget
  control->ApplyStyle(*found, data);
  return control;
}

void ZolVidCtl::DropStyle()
{
  if (!_template) return;
  std::exchange(_template, nullptr)->Unbind();
  const std::vector<ZolVidWidget*> former = GetContent();
  for (ZolVidWidget* const widget : former)
    if (widget != _embedded && !(_child == widget)) LetGo(widget, true);
}

void ZolVidCtl::SetDefaultStyle()
{
  const ZolString sheet = ZolString(IsA()) + ".nuvstyle";
  if (!_template && ZolNUVStyleSheet::FindStyle(sheet, "Default")) SetCustomStyle(sheet, "Default", "");
}

ZolBaseUnknown* ZolVidCtl::RetrieveNuvNamedObject(const ZolString& name)
{
  return _template ? _template->Find(name) : nullptr;
}

void ZolVidCtl::SetEmbededWidget(ZolVidWidget* widget)
{
  if (_embedded) LetGo(_embedded, false);
  if (widget) Hold(widget);
  _embedded = widget;
}

void ZolVidCtl::Forget(ZolVidWidget* widget)
{
  if (_embedded == widget) _embedded = nullptr;
  if (_child == widget) _child = nullptr;
}

void ZolVidCtl::SetChild(ZolBaseUnknown_var child)
{
  if (ZolVidWidget* const former = ZolSysDynamicCast<ZolVidWidget>(_child)) LetGo(former, false);
  if (ZolVidWidget* const widget = ZolSysDynamicCast<ZolVidWidget>(child)) Hold(widget);
  _child = child;
}

ZolINUVPresenter_var ZolVidCtl::GetItem() { return this; }

HRESULT ZolVidCtl::AddContent(ZolVidWidget* widget)
{
  Hold(widget);
  return S_OK;
}
