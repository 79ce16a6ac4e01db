#pragma once
#include "ZolIQelHandle.h"
#include "ZolQelSettingsToolbox.h"

class ZolQozCoordConverter;
ZOL_FORWARD(ZolIQelHandleObservable);

/** From which a handle is created. Who fills it keeps all that it points to. */
class ZolQelHandleInfos {
public:
  enum HandleType : int {
    Scale,
    CropScale,
    GripScale,
    Stretch,
    CropStretch,
    GripStretch,
    Modification,
    Rotate,
    Insert,
    Anchor,
    DoubleArrow
  };

  virtual ~ZolQelHandleInfos() = default;

  ZolIQelHandle::ManipulationMode _manipMode = ZolIQelHandle::NoManipulation;
  ZolString _name;
  /** Whose settings say how large handles are. */
  ZolQelSettingsLocation _settingsLocation = ZolQelSettingsDrafting;
  /** Of the manipulated object; the only one that is required. */
  ZolPathElement* _pManipTransfoPath = nullptr;
  ZolQozCoordConverter* _pCoordConverter = nullptr;
  ZolIQelHandleObservable* _pObservable = nullptr;
  /** Its interactive set shows the handle. */
  ZolFrmEditor* _pEditor = nullptr;
  HandleType _hdlType = Scale;
  /** Of a handle in space, while handles zoom. */
  double _scale = 1.0;
};
