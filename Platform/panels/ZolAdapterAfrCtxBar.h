#pragma once
#include <map>
#include <vector>

#include "ZolIAfrCtxBar.h"
#include "ZolOwned.h"

class ZolAfrStarterView;
class ZolCmdStarter;

/** A row of a context bar. */
class ZolAfrCtxComponent : public ZolBaseUnknown {
  ZOL_CLASS(ZolAfrCtxComponent);

public:
  typedef std::map<ZolString, ZolString> Properties;

  ~ZolAfrCtxComponent() override;

  /** Ends what is in it. */
  void Clear();
  /** Of class "ZolCmdStarter", with the identifier of a header as its property "Command"; null for others. Not
   * referenced. */
  ZolBaseUnknown* CreateChild(const ZolString& componentClass, const ZolString& name, const ZolString& text,
                              const Properties& properties);

  /** Names, in order. */
  std::vector<ZolString> GetChildren() const;
  /** Null when the row has none of that name. */
  ZolCmdStarter* FindStarter(const ZolString& name) const;
  /** What draws the starter; null for a plain button. */
  ZolAfrStarterView* FindView(const ZolString& name) const;

private:
  friend class ZolContextBars;
  struct Child {
    ZolOwned<ZolCmdStarter> starter;
    ZolOwned<ZolAfrStarterView> view;
  };
  const Child* Find(const ZolString& name) const;
  /** Makes the views that are missing, and tells all of them what the headers say. */
  void ShowStates();

  std::vector<Child> _children;
};

/** Base of the extensions that fill a bar. */
class ZolAdapterAfrCtxBar : public ZolIAfrCtxBar {
  ZOL_CLASS(ZolAdapterAfrCtxBar);

public:
  void FillCtxBar() override {}
  void FillCtxMenu() override {}

protected:
  /** "AfrContextBarRow1" and "AfrContextBarRow2" of the bar that is being filled; null for other names, and at other
   * times. Not referenced. */
  ZolAfrCtxComponent* GetComponent(const ZolString& rowName) const;
};

/** One a process; the answer carries a reference for the caller. */
ZolIAfrCtxBarManager* GetAfrCtxBarManager();

/** A row of a registered bar, as the user sees it; null for an unknown one. */
ZolAfrCtxComponent* ZolFindContextBarRow(const ZolString& lateType, const ZolString& rowName);
