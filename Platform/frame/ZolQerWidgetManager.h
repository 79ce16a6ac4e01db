#pragma once
#include "ZolPathElement.h"
#include "ZolViewer.h"

/** What a widget inside a viewer is about. */
class ZolQerWidgetManagerInfo {
public:
  /** Each kind is there once a viewer. */
  virtual const char* GetKind() const = 0;

protected:
  ~ZolQerWidgetManagerInfo() = default;
};

class ZolQerWidgetManagerInfoFilterAndCutting : public ZolQerWidgetManagerInfo {
public:
  const char* GetKind() const override { return "FilterAndCutting"; }
};

/** By this widget the user brings back how an element was shown. */
class ZolQerWidgetManagerInfoRestoreShowState : public ZolQerWidgetManagerInfo {
public:
  ZolQerWidgetManagerInfoRestoreShowState() = default;
  ZolQerWidgetManagerInfoRestoreShowState(const ZolPathElement* path, int) : _path(path) {}
  const char* GetKind() const override { return "RestoreShowState"; }
  const ZolPathElement* GetPath() const { return _path; }

private:
  const ZolPathElement* _path = nullptr;  // of the caller
};

/** The application's own widgets inside a viewer. */
class ZolQerWidgetManager {
public:
  /** A widget of that kind is replaced. The interface is the one by which the widget acts. */
  static HRESULT AddWidget(ZolViewer* viewer, const ZolQerWidgetManagerInfo& info, const ZolClassId& iid);
  /** E_FAIL when there is none of that kind. */
  static HRESULT RemoveWidget(ZolViewer* viewer, const ZolQerWidgetManagerInfo& info);

  /** In all viewers. */
  static int GetWidgetCount();
};
