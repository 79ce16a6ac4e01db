#pragma once
#include <memory>

#include "ZolINUVPresenter.h"
#include "ZolVidWidget.h"

class ZolNUVTemplate;
struct ZolNUVStyle;

/** Base of every control: its widgets come from a style sheet, which binds them to its published properties, or are built
 * in code. */
class ZolVidCtl : public ZolVidWidget {
  ZOL_CLASS(ZolVidCtl);

public:
  ZolVidCtl(ZolCommand* father, const ZolString& name);
  ZolVidCtl();
  ~ZolVidCtl() override;

  /** Replaces the control's widgets by those of the style. When it returns, TemplateDataUpdated has run and the bindings
   * are read. E_FAIL for an unknown sheet or style. The third text is without effect. */
  HRESULT SetCustomStyle(const ZolString& sheet, const ZolString& style, const ZolUnicodeString& third);
  /** A new control that shows a data object by a template of a sheet: its widgets are bound to what the object publishes.
   * Null for an unknown template. */
  static ZolVidCtl* CreateFromDataTemplate(const ZolString& sheet, const ZolString& name,
                                           const ZolBaseUnknown_var& data);
  /** Gives a control without style the style "Default" of its class's sheet, when there is one. */
  void SetDefaultStyle();
  /** The object of that name in the control's own style; null when absent. No reference is added. */
  ZolBaseUnknown* RetrieveNuvNamedObject(const ZolString& name);
  /** Content built in code. */
  void SetEmbededWidget(ZolVidWidget* widget);

  /** The object that the control presents. */
  virtual void SetChild(ZolBaseUnknown_var child);
  virtual ZolBaseUnknown_var GetChild() { return _child; }
  /** The control that really presents it. */
  virtual ZolINUVPresenter_var GetItem();

  HRESULT AddContent(ZolVidWidget* widget) override;

protected:
  void Forget(ZolVidWidget* widget) override;
  /** Called once the widgets of a style are made, before they show their values. */
  virtual void TemplateDataUpdated() {}

private:
  void ApplyStyle(const ZolNUVStyle& style, ZolBaseUnknown* source);
  void DropStyle();

  std::shared_ptr<ZolNUVTemplate> _template;
  ZolVidWidget* _embedded = nullptr;
  ZolBaseUnknown_var _child;
};
