#pragma once
#include "ZolINUVIntrospectable.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolNUVEvent.h"

class ZolPixelImage;

/** What the user carries from one widget to another, and how it looks under the cursor. */
class ZolVidDnDData : public ZolBaseUnknown {
  ZOL_CLASS(ZolVidDnDData);

public:
  explicit ZolVidDnDData(const ZolINUVIntrospectable_var& dataBlock = nullptr);

  ZolINUVIntrospectable_var GetDataBlock() const { return _dataBlock; }
  void SetCursorImage(ZolPixelImage* image);
  ZolPixelImage* GetCursorImage() const;
  void SetCursorOffset(const ZolMathPoint2Df& offset) { _cursorOffset = offset; }
  const ZolMathPoint2Df& GetCursorOffset() const { return _cursorOffset; }

private:
  ZolINUVIntrospectable_var _dataBlock;
  ZolVar<ZolPixelImage> _cursorImage;
  ZolMathPoint2Df _cursorOffset;
};

/** What the four events of a drag carry. */
class ZolVidDragEventArgs : public ZolNUVEventArgs {
  ZOL_CLASS(ZolVidDragEventArgs);

public:
  ZolVidDragEventArgs(ZolNUVEvent* event, const ZolMathPoint2Df& currentPoint,
                      const ZolMathPoint2Df& pressPoint, int appliedEffect = 0)
      : ZolNUVEventArgs(event),
        _currentPoint(currentPoint),
        _pressPoint(pressPoint),
        _appliedEffect(appliedEffect)
  {}

  const ZolMathPoint2Df& GetCurrentPoint() const { return _currentPoint; }
  const ZolMathPoint2Df& GetPressPoint() const { return _pressPoint; }
  void SetSourceData(ZolVidDnDData* data) { _sourceData = data; }
  ZolVidDnDData* GetSourceData() const { return _sourceData; }
  /** 0 refuses, as at first; 1 accepts. */
  void SetFeedback(int feedback) { _feedback = feedback; }
  int GetFeedback() const { return _feedback; }
  /** What the drop did: 2 moved, 0 nothing. */
  int GetAppliedEffect() const { return _appliedEffect; }
  int IsDropSucceeded() const { return _appliedEffect != 0; }

private:
  ZolMathPoint2Df _currentPoint, _pressPoint;
  ZolVar<ZolVidDnDData> _sourceData;
  int _feedback = 0;
  int _appliedEffect;
};

/** What a list view tells of a drag that has begun: which rows. */
class ZolVidItemsDraggedEventArgs : public ZolVidDragEventArgs {
  ZOL_CLASS(ZolVidItemsDraggedEventArgs);

public:
  ZolVidItemsDraggedEventArgs(ZolNUVEvent* event, const ZolMathPoint2Df& currentPoint,
                              const ZolMathPoint2Df& pressPoint, const ZolListValZolBaseUnknown_var& items)
      : ZolVidDragEventArgs(event, currentPoint, pressPoint), _items(items)
  {}
  const ZolListValZolBaseUnknown_var& GetItems() const { return _items; }

private:
  ZolListValZolBaseUnknown_var _items;
};
