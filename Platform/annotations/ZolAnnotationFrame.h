#pragma once
#include "ZolIDrwAnnFrame.h"

/** The frame of an annotation; its type is a property of the annotation. */
class ZolAnnotationFrame : public ZolIDrwAnnFrame {
  ZOL_CLASS(ZolAnnotationFrame);

public:
  HRESULT GetType(int& type) override;
  HRESULT GetDescription(ZolDrwFrameDescription& description) override;

  /** Frames that are not fitted to their text (types from 51 on) all have this size. */
  static const ZolDrwFrameDescription& GetOwnSize() { return s_ownSize; }
  static void SetOwnSize(const ZolDrwFrameDescription& size) { s_ownSize = size; }

  static constexpr int FirstWithOwnSize = 51;
  /** Between text and frame, in millimetres of the sheet. */
  static constexpr double Margin = 1;

private:
  static ZolDrwFrameDescription s_ownSize;
};
