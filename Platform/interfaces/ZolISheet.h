#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrawing, ZolISheet, ZolIView);

/** A sheet of a drawing, with its ordered views and the current one. */
class ZolISheet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISheet);

public:
  /** In order: the main view, the background view, then the others. */
  virtual HRESULT GetViews(ZolListValZolISpecObject_var& views) = 0;
  virtual HRESULT IsDetailSheet(unsigned char& detail) = 0;
  /** 1 when it is its drawing's current sheet. */
  virtual int IsActiveSheet() = 0;
  virtual HRESULT GetDrawing(ZolIDrawing_var& drawing) = 0;
  virtual HRESULT GetCurrentView(ZolIView_var& view) = 0;
  /** Refuses a view of another sheet. */
  virtual HRESULT SetCurrentView(const ZolIView_var& view) = 0;
  virtual HRESULT GetMainView(ZolBaseUnknown_var& view) = 0;
  virtual HRESULT GetBackgroundView(ZolBaseUnknown_var& view) = 0;
  /** 0 background edition, 1 working views. */
  virtual HRESULT SetEditionMode(int mode) = 0;
  virtual int GetEditionMode() = 0;
  /** The text that a progress bar shows for the sheet. */
  virtual HRESULT GetText(ZolUnicodeString& text) = 0;
};

template <class T>
struct TieZolISheet : ZolTie<ZolISheet, T> {
  using ZolTie<ZolISheet, T>::ZolTie;
  HRESULT GetViews(ZolListValZolISpecObject_var& views) override { return this->Target()->GetViews(views); }
  HRESULT IsDetailSheet(unsigned char& detail) override { return this->Target()->IsDetailSheet(detail); }
  int IsActiveSheet() override { return this->Target()->IsActiveSheet(); }
  HRESULT GetDrawing(ZolIDrawing_var& drawing) override { return this->Target()->GetDrawing(drawing); }
  HRESULT GetCurrentView(ZolIView_var& view) override { return this->Target()->GetCurrentView(view); }
  HRESULT SetCurrentView(const ZolIView_var& view) override { return this->Target()->SetCurrentView(view); }
  HRESULT GetMainView(ZolBaseUnknown_var& view) override { return this->Target()->GetMainView(view); }
  HRESULT GetBackgroundView(ZolBaseUnknown_var& view) override
  {
    return this->Target()->GetBackgroundView(view);
  }
  HRESULT SetEditionMode(int mode) override { return this->Target()->SetEditionMode(mode); }
  int GetEditionMode() override { return this->Target()->GetEditionMode(); }
  HRESULT GetText(ZolUnicodeString& text) override { return this->Target()->GetText(text); }
};
