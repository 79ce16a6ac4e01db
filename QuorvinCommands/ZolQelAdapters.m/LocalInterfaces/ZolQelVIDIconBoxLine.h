#pragma once
#include "ZolVidCtl.h"

class ZolPixelImage;
class ZolVidGPLabel;
class ZolVidGPSquare;

/** A line of an icon box: an icon, and in the list a label. It tells its father when the mouse enters or presses it. */
class ZolQelVIDIconBoxLine : public ZolVidCtl {
  ZOL_CLASS(ZolQelVIDIconBoxLine);

public:
  /** An icon alone, as the closed box shows it. */
  ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name);
  ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name, const ZolUnicodeString& icon,
                       const ZolUnicodeString& label);
  ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name, const ZolPixelImage* icon,
                       const ZolUnicodeString& label);

  void SetPreselected(bool on);

  /** By the name of an image, or as a copy of an image whose black pixels take the viewer's colour for texts. */
  void SetIcon(ZolUnicodeString icon);
  void SetIcon(const ZolPixelImage* icon);
  int HasPixelImage() const { return _hasPixelImage; }
  // Each for an icon that was given so.
  ZolUnicodeString GetIconName() const;
  ZolPixelImage* GetPixelImage() const;
  ZolUnicodeString GetLabel() const;

  ZolNotification* GetPreselectNotification() const;
  ZolNotification* GetSelectNotification() const;

private:
  void BuildLine(unsigned char withLabel);
  void TellFather(ZolCommand*, ZolNotification* notification, void*);

  // Widgets that the line contains.
  ZolVidGPSquare* _background = nullptr;
  ZolVidGPSquare* _icon = nullptr;
  ZolVidGPLabel* _label = nullptr;

  bool _hasPixelImage = false;
};
