#pragma once
#include "ZolDialog.h"

/** Top-level window, hidden until SetVisibility shows it. */
class ZolDlgWindow : public ZolDialog {
  ZOL_CLASS(ZolDlgWindow);

public:
  ZolDlgWindow(ZolDialog* parent, const ZolString& name, uint64_t style = 0);
  ZolDlgWindow(const ZolDlgWindow& other);
  ZolDlgWindow& operator=(const ZolDlgWindow&) = default;
  ~ZolDlgWindow() override;

  /** Sent when the user closes the window by its box; the window itself does nothing. */
  ZolNotification* GetWindCloseNotification() const;

  void SetRectangle(int x, int y, int width, int height);
  void GetRectangle(int& x, int& y, int& width, int& height) const;

  /** All living windows but the documents, in the order of their creation. */
  static const std::vector<ZolDialog*>& GetLivingWindows();

protected:
  /** From now on it is no longer among the living windows. */
  void StayApart();

private:
  friend class ZolDlgDriver;

  int _x = 0;
  int _y = 0;
  int _width = 400;
  int _height = 300;
};
