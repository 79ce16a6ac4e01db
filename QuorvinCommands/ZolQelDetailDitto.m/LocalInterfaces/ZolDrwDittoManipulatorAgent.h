#pragma once
#include "ZolHandleCursor.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIQelHandleObservable.h"
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelSettingsToolbox.h"

class Zol2DRep;
class ZolDrwDitto2DBoxManipulatableProxy;
class ZolDrwHandle;
class ZolFrmEditor;
class ZolQel2DBoxManipAgent;
class ZolQeuDittoRep;

/**
 * The handles on a selected ditto. It is dragged by itself or by the axes at its origin, turned and scaled by its box, and
 * each of its texts has a frame by which it is edited. What is done to one of several selected dittos is done to all.
 */
class ZolDrwDittoManipulatorAgent : public Zol2DManipulatorAgent {
  ZOL_CLASS(ZolDrwDittoManipulatorAgent);

public:
  /** The path leads to the ditto. */
  ZolDrwDittoManipulatorAgent(ZolPathElement* path, ZolBaseUnknown* ditto);
  ~ZolDrwDittoManipulatorAgent() override;
  void ListenToHandles();

  /** They lie on the ditto as it is now. */
  virtual HRESULT RefreshHandles(int redraw);
  /** Whether Shift was held at the last step by which the user has dragged this ditto, alone or with others. */
  unsigned char IsShiftPressed() const { return _shiftPressed; }
  void EditText(ZolBaseUnknown* text);

  // What the administrator allows
  static bool IsDragAllowed();
  static bool IsScaleAllowed();

  void TranslateBeginManipulate(ZolCommand* handle, ZolNotification* notification, void* data) override;
  void TranslateManipulate(ZolCommand* handle, ZolNotification* notification, void* data) override;
  void TranslateEndManipulate(ZolCommand* handle, ZolNotification* notification, void* data) override;

private:
  typedef ZolDrwDittoManipulatorAgent Self;
  struct Text {
    ZolBaseUnknown_var text;
    ZolDrwHandle* handle;
  };

  // Handles
  ZolQeuDittoRep* GetDittoRep() const;
  void AddTextHandles(ZolQeuDittoRep& rep);
  void AddAxisHandle();
  bool AddTranslateHandle(ZolQeuDittoRep& rep);
  bool AddBox();
  void FollowModel();
  void OnModelEvent(const char*, void*, ZolNotification*, void*, int);
  void OnViewEvent(const char*, void*, ZolNotification*, void*, int);
  HRESULT UpdateAxisHandle();
  HRESULT UpdateTextHandles(const ZolBaseUnknown* preactivated);
  HRESULT UpdateTextHandle(const Text& text, int color);

  void ShowDragCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Show(CursorMoveWithMouse); }
  void ShowPressCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Show(CursorMove); }
  void PressAxes(ZolCommand* handle, ZolNotification* notification, void* data);
  /** With Control the user extends or reduces the selection, also where a handle lies over what he clicks on. */
  void PassOnSelection(ZolCommand* handle, ZolNotification* notification, void*);
  void ResetCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }

  // All selected dittos
  std::vector<ZolDrwDittoManipulatorAgent*> GetDittoAgents();
  std::vector<ZolDrwDittoManipulatorAgent*> GetDraggedAgents();
  void OnBoxManipNotification(ZolCommand* boxAgent, ZolNotification* notification, void*);
  HRESULT ProcessBoxNotification(ZolCommand* boxAgent, ZolNotification* notification);

  // Texts
  ZolBaseUnknown* FindText(const ZolCommand* handle) const;
  void OnTextPreactivate(ZolCommand* handle, ZolNotification*, void*);
  void OnTextLeft(ZolCommand*, ZolNotification*, void*) { RefreshHandles(1); }
  void OnTextEdit(ZolCommand* handle, ZolNotification*, void*) { EditText(FindText(handle)); }
  void OnContext(ZolCommand* handle, ZolNotification* notification, void*);
  void OnEditItem(ZolCommand*, ZolNotification*, void* text) { EditText(static_cast<ZolBaseUnknown*>(text)); }
  void OnPropertiesItem(ZolCommand*, ZolNotification*, void* text);

  const ZolWeakPointer<ZolFrmEditor> _editor;
  const ZolQelSettingsLocation _settingsLocation;
  ZolVar<ZolPathElement> _path, _viewPath;
  ZolIQelHandleObservable_var _handleObservable;
  ZolHandleCursor _cursor;

  std::vector<Text> _texts;  // that the ditto has for itself
  const ZolBaseUnknown* _preactivatedText = nullptr;
  ZolDrwHandle* _axisHandle = nullptr;
  ZolVar<ZolDrwDitto2DBoxManipulatableProxy> _proxy;
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
  std::vector<ZolBaseUnknown_WR> _publishers;  // of the events that the handles follow

  // The drag
  ZolMathTransformation2D _accumulatedMove;
  bool _isFirstStep = true;
  bool _shiftPressed = false;
};
