/*
 * One line of an icon box: an icon and, if wanted, a label, in front of a background that senses
 * the mouse. The background's entry and press notifications are passed on by TellFather with the
 * line as sender, which lets the father tell its lines apart. The icon is either a texture name or
 * a pixel image; each SetIcon clears the other kind and records the current one in _hasPixelImage,
 * on which the getters depend.
 */
#include "ZolQelVIDIconBoxLine.h"

#include "ZolImage.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolVidLayLayer.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelVIDIconBoxLine, Implementation, ZolVidCtl, "ZolNull");

// Makes a line with an icon cell only; _label is not created, and GetLabel then returns an empty
// string.
ZolQelVIDIconBoxLine::ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name)
    : ZolVidCtl(father, name)
{
  BuildLine(0);
}

ZolQelVIDIconBoxLine::ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name,
                                           const ZolUnicodeString& icon, const ZolUnicodeString& label)
    : ZolVidCtl(father, name)
{
  // BuildLine must run first, as it creates the _icon and _label that the next two calls use.
  BuildLine(1);
  SetIcon(icon);
  _label->SetText(label);
}

ZolQelVIDIconBoxLine::ZolQelVIDIconBoxLine(ZolCommand* father, const ZolString& name,
                                           const ZolPixelImage* icon, const ZolUnicodeString& label)
    : ZolVidCtl(father, name)
{
  BuildLine(1);
  SetIcon(icon);
  _label->SetText(label);
}

void ZolQelVIDIconBoxLine::BuildLine(unsigned char withLabel)
{
  typedef ZolQelVIDIconBoxLine Self;
  typedef ZolVidLayGridConstraints Cell;
  auto* const layer = new ZolVidLayLayer(this, "Layer");
  SetEmbededWidget(layer);

  _background = new ZolVidGPSquare(this, "BackgroundSquare", 1);
  layer->SetConstraints(_background, ZolVidLayLayerConstraints());
  AddAnalyseNotificationCB(_background, _background->GetGPEntryNotification(), &Self::TellFather);
  AddAnalyseNotificationCB(_background, _background->GetGPPressNotification(), &Self::TellFather);

  auto* const grid = new ZolVidLayGrid(this, "Grid");
  grid->SetCellSpacing(2);
  // Column 2, that of the label, takes all the spare width, so the icon stays at the left.
  grid->SetColumnWeight(2, 1);
  layer->SetConstraints(grid, ZolVidLayLayerConstraints());
  _icon = new ZolVidGPSquare(this, "Square", 0);
  _icon->SetMinimumDimension({22, 22});
  grid->SetConstraints(_icon, Cell::Filling(0, 0));
  if (!withLabel) return;

  auto* const spacer = new ZolVidSpacer;
  spacer->SetMinimumDimension({5, 0});
  grid->SetConstraints(spacer, Cell::Filling(1, 0));
  _label = new ZolVidGPLabel(this, "Label", 0);
  _label->SetCropPolicy(0);
  _label->SetTextHeight(16);
  _label->SetVerticalAlignment(1);
  _label->SetMinimumDimension({18, 18});
  grid->SetConstraints(_label, Cell::Filling(2, 0));
}

/** Between the two colours of the palette. */
static ZolVidColor Mix(double factor) { return {factor, 255, ZolVidPalette::First, ZolVidPalette::Second}; }

void ZolQelVIDIconBoxLine::SetPreselected(bool on)
{
  _background->SetTexture(on ? "PreselectIconBoxLineBackground.png" : "");
  // The black and the white of the texture are tinted separately, with different mixes of the
  // palette's two colours. This is done again after each change of texture.
  _background->ColorizeTexture(Mix(0.9), 0, 0, 0);
  _background->ColorizeTexture(Mix(0.5), 255, 255, 255);
  _background->SetTextureAlpha(80);
}

void ZolQelVIDIconBoxLine::SetIcon(ZolUnicodeString icon)
{
  _hasPixelImage = false;
  _icon->SetTexture(icon);
  // Clears a pixel image set earlier, so that the line does not hold two icons.
  _icon->SetPixelImage(nullptr);
  _icon->ColorizeTexture(Mix(1), 0, 0, 0);
}

void ZolQelVIDIconBoxLine::SetIcon(const ZolPixelImage* icon)
{
  _hasPixelImage = true;
  _icon->SetTexture("");
  // A null image empties the icon, but the line still counts as one with a pixel image.
  if (!icon) return _icon->SetPixelImage(nullptr);
  // The recolouring is done on a duplicate, so the caller's image keeps its colours.
  const auto copy = ZolTake(icon->Duplicate(ZolPixelImage::Transparent));
  ZOL_ENSURE_PTR(copy);
  copy->SetTransparency(0);
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_ENSURE_PTR(viewer);
  unsigned int red = 0, green = 0, blue = 0;
  viewer->GetZolColormap()->GetColor(253, red, green, blue);
  // Black pixels take colour 253 of the current viewer's colormap, so the drawing follows the
  // colours of that viewer.
  copy->ModifyColor(0, 0, 0, red, green, blue);
  _icon->SetPixelImage(copy);
}

ZolUnicodeString ZolQelVIDIconBoxLine::GetIconName() const
{
  // Valid only after SetIcon was given a name; for a pixel image the result is empty.
  // GetPixelImage has the opposite condition and returns null.
  ZOL_CHECK_TRUE(!_hasPixelImage, return "");
  return _icon->GetTexture();
}

ZolPixelImage* ZolQelVIDIconBoxLine::GetPixelImage() const
{
  ZOL_CHECK_TRUE(_hasPixelImage, return nullptr);
  return _icon->GetPixelImage();
}

ZolUnicodeString ZolQelVIDIconBoxLine::GetLabel() const
{
  ZOL_CHECK_PTR(_label, return "");
  return _label->GetText();
}

// The object belongs to the background, yet it is the right one to watch for on the line, because
// TellFather sends on the very object it received.
ZolNotification* ZolQelVIDIconBoxLine::GetPreselectNotification() const
{
  return _background->GetGPEntryNotification();
}

ZolNotification* ZolQelVIDIconBoxLine::GetSelectNotification() const
{
  return _background->GetGPPressNotification();
}

void ZolQelVIDIconBoxLine::TellFather(ZolCommand*, ZolNotification* notification, void*)
{
  // Sent from the line, not from the background, so callbacks registered on the line are reached.
  SendNotification(GetFather(), notification);
}
