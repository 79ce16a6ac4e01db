#pragma once
#include <vector>

#include "ZolVidFraWindow.h"
#include "ZolVidLayDockConstraints.h"

class ZolVidCtlButton;
class ZolVizViewer;

/** Title, which is also the window's name, and style numbers of a box. */
class ZolVidFraBoxProperties {
public:
  ZolVidFraBoxProperties(const ZolUnicodeString& title, int style, int dialogType, int lifeCycle)
      : title(title), style(style), dialogType(dialogType), lifeCycle(lifeCycle)
  {}
  ZolUnicodeString title;
  int style, dialogType, lifeCycle;
};

/** A window inside a viewer. It has no close button: the user leaves it by what it contains. */
class ZolVidFraDialogBox : public ZolVidFraWindow {
  ZOL_CLASS(ZolVidFraDialogBox);

public:
  /** Pressed and released by the Enter key; null for none. */
  void SetDefaultButton(ZolVidCtlButton* button);
  ZolVidCtlButton* GetDefaultButton() const;
  /** Pressed and released by the Escape key; null for none. */
  void SetEscapeButton(ZolVidCtlButton* button);
  ZolVidCtlButton* GetEscapeButton() const;

  const ZolVidFraBoxProperties& GetProperties() const { return _properties; }
  const ZolVidFraLayoutData& GetLayoutData() const { return _layoutData; }

protected:
  bool OnUserDefault() override;
  bool OnUserEscape() override;

private:
  friend ZolVidFraDialogBox* ZolVidCreateDialog(ZolVidWidget*, const ZolVidFraBoxProperties&,
                                                const ZolVidFraLayoutData&, ZolVizViewer*, int);
  ZolVidFraDialogBox(const ZolVidFraBoxProperties& properties, const ZolVidFraLayoutData& layoutData);

  ZolVidFraBoxProperties _properties;
  ZolVidFraLayoutData _layoutData;
  ZolBaseUnknown_WR _defaultButton;
  ZolBaseUnknown_WR _escapeButton;
};

/** A hidden box around the content, in the given viewer or that of the current window; null without content or viewer. */
ZolVidFraDialogBox* ZolVidCreateDialog(ZolVidWidget* content, const ZolVidFraBoxProperties& properties,
                                       const ZolVidFraLayoutData& layoutData, ZolVizViewer* viewer, int = 0);

/** Whether what is docked at a side of a viewer (2, 4, 8 or 16) is shown. It is until somebody hides it. */
int ZolVidGetDockContentVisibleFlag(int area, ZolVizViewer* viewer);
HRESULT ZolVidSetDockContentVisibleFlag(int area, int visible, ZolVizViewer* viewer, int = 1);
