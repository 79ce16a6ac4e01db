#pragma once
#include <memory>

#include "ZolINUVIntrospectable.h"
#include "ZolNUVStyleSheet.h"

class ZolVidWidget;

/** The widgets that a style made for one control or data object, and what binds them to it. */
class ZolNUVTemplate {
public:
  /** Makes the widgets and puts them into `container`. The source is the control or the data object. */
  ZolNUVTemplate(const ZolNUVStyle& style, ZolBaseUnknown* source, ZolVidWidget* container);
  ~ZolNUVTemplate();
  ZolNUVTemplate(const ZolNUVTemplate&) = delete;

  /** Null when absent; no reference is added. */
  ZolVidWidget* Find(const ZolString& name) const;
  /** Lets every widget show its values, and follows their changes from now on. */
  void Bind();
  /** Ends the bindings; they may be running. */
  void Unbind();

private:
  struct Binding;

  void Make(const ZolNUVStyleWidget& description, ZolVidWidget* container);
  void Describe(const ZolNUVStyleWidget& description, ZolVidWidget* widget);
  void Follow(const std::shared_ptr<Binding>& binding);
  void Complain(int line, const ZolString& what) const;

  ZolString _sheet;
  ZolBaseUnknown_WR _source;
  std::vector<std::pair<ZolString, ZolBaseUnknown_WR>> _named;
  std::vector<std::shared_ptr<Binding>> _bindings;
};
