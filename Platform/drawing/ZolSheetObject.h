#pragma once
#include <optional>
#include <vector>

#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolQeiObservable.h"

class ZolDrawingObject;
class ZolViewObject;
ZOL_FORWARD(ZolIDrawing, ZolISheet, ZolISheetViewsObserver);

/** A sheet: its views in order, the main view and the background view first, and the current one. */
class ZolSheetObject : public ZolFeatureObject {
  ZOL_CLASS(ZolSheetObject);

public:
  /** "Sheet", in a layout "SheetWkv". Its drawing gives it its own two views. */
  ZolSheetObject(const ZolString& typeName, bool isDetail);

  ZolDrawingObject* GetDrawingObject() const;
  std::vector<ZolViewObject*> GetViewObjects() const;
  /** Null on a sheet without this view. */
  ZolViewObject* FindView(int viewType) const;
  ZolViewObject* GetCurrentViewObject() const;
  /** The main or background view is this one from now on. */
  void ReplaceOwnView(ZolViewObject* view);
  bool IsDetailSheet() const { return _isDetail; }
  bool IsLayoutSheet() const { return IsAKindOf("SheetWkv") != 0; }
  /** A drawing keeps its last sheet. */
  void Delete() override;
  void OnRestored() override;
  /** Tells the observers how views and current view differ from what they know. */
  void AnnounceViews();
  void AnnounceViewModified(ZolViewObject* view);

  // ---- ZolISheet
  HRESULT GetViews(ZolListValZolISpecObject_var& views);
  HRESULT IsDetailSheet(unsigned char& detail);
  int IsActiveSheet();
  HRESULT GetDrawing(ZolIDrawing_var& drawing);
  HRESULT GetCurrentView(ZolIView_var& view);
  HRESULT SetCurrentView(const ZolIView_var& view);
  HRESULT GetMainView(ZolBaseUnknown_var& view);
  HRESULT GetBackgroundView(ZolBaseUnknown_var& view);
  HRESULT SetEditionMode(int mode);
  int GetEditionMode() { return _editionMode; }
  HRESULT GetText(ZolUnicodeString& text) { return GetAlias(text); }

  // ---- ZolIWorkingContext
  ZolBaseUnknown* GetActiveChild();
  void SheetToLocal(ZolMathPoint2D&) {}
  void LocalToSheet(ZolMathPoint2D&) {}

  // ---- what it looks like
  struct Properties {
    double width = 420, height = 297;
    float red = 1, green = 1, blue = 1;  // of the background
    bool operator==(const Properties&) const = default;
  };
  const Properties& GetProperties() const { return _properties; }
  void SetProperties(const Properties& properties);
  ZolMathPoint2D GetMiddle() const { return {_properties.width / 2, _properties.height / 2}; }
  HRESULT GetSize(double& width, double& height);
  HRESULT CopyProperties(const ZolISheet_var& from);
  HRESULT SetPrintAreaState(int on);
  int GetPrintAreaState() { return _showsPrintArea; }
  HRESULT GetPrintArea(double& x, double& y, double& width, double& height);
  HRESULT SetPrintArea(double x, double y, double width, double height);

  bool IsLockedItself() const { return _isLocked; }
  void SetLocked(bool locked);
  HRESULT IsLocked(unsigned char& locked);

  // ---- ZolISheetViewsObservable
  HRESULT AddObserver(ZolISheetViewsObserver* observer);
  HRESULT RemoveObserver(ZolISheetViewsObserver* observer);

protected:
  ZolSheetObject(const ZolSheetObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolSheetObject(*this); }

private:
  struct PrintArea {
    ZolNumber x, y, width, height;
    bool operator==(const PrintArea&) const = default;
  };
  const bool _isDetail;
  Properties _properties;
  std::optional<PrintArea> _printArea;  // without one it is the whole sheet
  ZolBaseUnknown_WR _currentView;
  int _editionMode = 1;
  bool _showsPrintArea = false;
  bool _isLocked = false;
  ZolQeiObservable _observers;
  std::vector<ZolBaseUnknown_WR> _knownViews;  // what the observers know
  ZolBaseUnknown_WR _knownCurrentView;
};
