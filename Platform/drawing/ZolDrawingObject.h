#pragma once
#include <vector>

#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolQeiObservable.h"
#include "ZolVrnScale.h"

class ZolDocument;
class ZolSheetObject;
class ZolViewObject;
ZOL_FORWARD(ZolISheet, ZolISheetPageManager);

/** A drawing or, as "LayoutWkv", a 2D layout: root of its sheets. */
class ZolDrawingObject : public ZolFeatureObject {
  ZOL_CLASS(ZolDrawingObject);

public:
  explicit ZolDrawingObject(const ZolString& typeName = "DrwDrawing") : ZolFeatureObject(typeName) {}

  /** The drawing that an object is or lies in; null without one. Not referenced. */
  static ZolDrawingObject* Find(const ZolBaseUnknown* object);

  std::vector<ZolSheetObject*> GetSheetObjects() const;
  ZolSheetObject* GetCurrentSheetObject() const;
  bool IsLayout() const { return IsAKindOf("LayoutWkv") != 0; }

  /** A new last sheet with main and background view, made current. "AutomaticNaming" gives the default name. */
  ZolSheetObject* CreateSheet(const ZolUnicodeString& name, bool isDetail);
  /** A new last view, or detail on a detail sheet, made current. */
  static ZolViewObject* CreateView(ZolSheetObject* sheet, int viewType);

  void OnRestored() override;
  /** Tells the page managers how sheets and current sheet differ from what they know. */
  void AnnounceSheets();
  void AnnounceSheetModified(ZolSheetObject* sheet);

  // ---- ZolIDrawing, MorvaneDrawingSheets, ZolIDftReorderDesignSheets
  HRESULT GetSheets(ZolListValZolISpecObject_var& sheets);
  ZolISheet_var GetCurrentSheet();
  HRESULT SetCurrentSheet(const ZolISheet_var& sheet);
  HRESULT Add(const ZolUnicodeString& name, ZolISheet_var& sheet);
  HRESULT AddDesignSheet(const ZolUnicodeString& name, ZolISheet_var& sheet);
  HRESULT GetDesignSheets(ZolListValZolISpecObject_var& sheets);

  // ---- ZolIWorkingContext
  ZolBaseUnknown* GetActiveChild();
  void SheetToLocal(ZolMathPoint2D&) {}
  void LocalToSheet(ZolMathPoint2D&) {}

  // ---- ZolISketchingManager
  const ZolClassId& GetInterfaceToManipulate();

  // ---- ZolIDftMultiSheetMode: state of the session, no change of the drawing
  HRESULT GetMultiSheetMode(bool& on);
  HRESULT SetMultiSheetMode(bool on);

  // ---- ZolIReports: those among its children
  HRESULT ListReports(ZolListValZolBaseUnknown_var& reports);

  // ---- ZolIDrawingServices: the objects are held weakly
  HRESULT GetObject(const ZolString& key, ZolBaseUnknown_var& object);
  HRESULT SetObject(const ZolString& key, const ZolBaseUnknown_var& object);

  // ---- ZolISheetMngtObserver
  HRESULT AddPageManager(ZolISheetPageManager* manager);
  HRESULT RemovePageManager(ZolISheetPageManager* manager);
  /** The session's document of this drawing. */
  ZolDocument* OpenDocument();
  void Close();

  /** Root of the 3D scene that the views show; null without one. */
  const ZolBaseUnknown_var& GetScene() const { return _scene; }
  void SetScene(const ZolBaseUnknown_var& scene) { Assign(_scene, scene); }

  /** Nothing has changed since it was written to the database. */
  bool IsSaved() const { return _isSaved; }
  void SetSaved(bool isSaved) { _isSaved = isSaved; }

  /** A style of generated views, and the views that have it. */
  struct ViewStyle {
    ZolUnicodeString name;
    int revision = 1;
    std::vector<ZolBaseUnknown_WR> views = {};
    bool operator==(const ViewStyle&) const = default;
  };
  typedef std::vector<ViewStyle> ViewStyles;
  const ViewStyles& GetViewStyles() const { return _viewStyles; }
  void SetViewStyles(const ViewStyles& styles) { Assign(_viewStyles, styles); }

  ZolVrnScale GetModelScale() const { return _modelScale; }
  void SetModelScale(ZolVrnScale scale) { Assign(_modelScale, scale); }

private:
  ZolBaseUnknown_WR _currentSheet;
  std::vector<std::pair<ZolString, ZolBaseUnknown_WR>> _objects;
  ZolVar<ZolDocument> _document;
  ZolBaseUnknown_var _scene;
  ViewStyles _viewStyles;
  ZolVrnScale _modelScale;
  bool _isMultiSheet = false;
  bool _isSaved = true;
  ZolQeiObservable _pageManagers;
  std::vector<ZolBaseUnknown_WR> _knownSheets;  // what the page managers know
  ZolBaseUnknown_WR _knownCurrentSheet;
};
