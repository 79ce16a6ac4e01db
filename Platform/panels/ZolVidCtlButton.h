#pragma once
#include <map>

#include "ZolVidColor.h"
#include "ZolVidCtl.h"

/** A button. A click gives press, release and click, in this order. */
class ZolVidCtlButton : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlButton);

public:
  using ZolVidCtl::ZolVidCtl;
  static ZolVidCtlButton* CreateButton(ZolCommand* father, const ZolString& name);

  ZolNotification* GetPressNotification();
  ZolNotification* GetMouseReleaseNotification();
  ZolNotification* GetClickNotification();
  static ZolNUVEvent* Press();
  static ZolNUVEvent* ReleaseEvt();
  static ZolNUVEvent* Click();

  void SetLabel(const ZolUnicodeString& label) { _label = label; }
  const ZolUnicodeString& GetLabel() const { return _label; }
  void SetIcon(const ZolUnicodeString& icon);
  const ZolUnicodeString& GetIcon() const { return _icon; }
  void SetIconDimension(const ZolMathPoint2Df& dimension) { _iconDimension = dimension; }
  const ZolMathPoint2Df& GetIconDimension() const { return _iconDimension; }
  void ColorizeIcon(const ZolVidColor& color) { _iconColor = color; }
  const ZolVidColor& GetIconColor() const { return _iconColor; }
  void SetFontWeight(int weight) { _fontWeight = weight; }
  int GetFontWeight() const { return _fontWeight; }

  /** A button in check mode changes its state at each click. The press still sees the old state. */
  void SetCheckMode(int mode) { _checkMode = mode; }
  int GetCheckMode() const { return _checkMode; }
  void SetClickMode(int mode) { _clickMode = mode; }
  int GetClickMode() const { return _clickMode; }
  void SetCheckState(int state) { _checkState = state; }
  int GetCheckState() const { return _checkState; }

protected:
  void OnUserPress() override;
  void OnUserRelease() override;
  void OnUserClick() override;

private:
  ZolUnicodeString _label;
  ZolUnicodeString _icon;
  ZolMathPoint2Df _iconDimension;
  ZolVidColor _iconColor;
  int _fontWeight = 0;
  int _checkMode = 0;
  int _clickMode = 0;
  int _checkState = 0;
  int _stateAfterClick = 0;
};

/** A button that is an image for each of its states. */
class ZolVidCtlButtonIcon : public ZolVidCtlButton {
  ZOL_CLASS(ZolVidCtlButtonIcon);

public:
  using ZolVidCtlButton::ZolVidCtlButton;
  static ZolVidCtlButtonIcon* CreateButtonIcon(ZolCommand* father, const ZolString& name);

  void SetOffTexture(const ZolUnicodeString& image);
  const ZolUnicodeString& GetOffTexture() const { return _off; }
  void SetOverTexture(const ZolUnicodeString& image);
  const ZolUnicodeString& GetOverTexture() const { return _over; }
  void SetOnTexture(const ZolUnicodeString& image);
  const ZolUnicodeString& GetOnTexture() const { return _on; }

private:
  ZolUnicodeString _off, _over, _on;
};

/** A button drawn as a rectangle with an image for each visual state: 1 pressed, 2 with the mouse over it. */
class ZolVidCtlRect : public ZolVidCtlButton {
  ZOL_CLASS(ZolVidCtlRect);

public:
  using ZolVidCtlButton::ZolVidCtlButton;

  void SetTexture(const ZolUnicodeString& image, int visualState);
  /** Empty for a state without image. */
  ZolUnicodeString GetTexture(int visualState) const;

private:
  std::map<int, ZolUnicodeString> _textures;
};

class ZolVidCtlPushButton : public ZolVidCtlRect {
  ZOL_CLASS(ZolVidCtlPushButton);

public:
  ZolVidCtlPushButton(ZolCommand* father, const ZolString& name, int = 1) : ZolVidCtlRect(father, name) {}
  ZolVidCtlPushButton() = default;
};
