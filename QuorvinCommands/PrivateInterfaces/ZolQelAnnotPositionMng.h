#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolPathElement;
class ZolQelAnnotPositionResult;

/**
 * Places an annotation, or a point of a leader, on what the cursor has found, and writes the place into the model at
 * once. A command keeps one while it positions and gives it new association infos at each move.
 */
class ZolQelAnnotPositionMng {
public:
  ZolQelAnnotPositionMng();
  ZolQelAnnotPositionMng(const ZolQelAnnotPositionMng&) = delete;
  virtual ~ZolQelAnnotPositionMng();

  /** The path of what is placed; options stand beside its leaf. Given once. */
  HRESULT AddReferenceElement(ZolPathElement* path);
  HRESULT AddAssociativeInfos(ZolBaseUnknown* infos);
  /** E_NOTIMPL for infos of a kind that places nothing. */
  HRESULT Run();
  /** With one reference for the caller, or null. */
  ZolQelAnnotPositionResult* GetResult() const;
  /** Gives a text back the look that it had before it came to a hot point; S_FALSE when it never did. */
  HRESULT ResetToDefaultValue();

private:
  HRESULT PositionOnHotPoint(const ZolDuiAssocInfosHotPoint& infos);
  HRESULT PositionLeaderOnHotPoint(const ZolIDrwLeader_var& leader, const ZolDuiAssocInfosHotPoint& infos);
  HRESULT SetAnchorPoint(ZolBaseUnknown* element, int hotPointAnchor);

  ZolVar<ZolPathElement> _path;
  ZolBaseUnknown_var _infos;
  ZolVar<ZolQelAnnotPositionResult> _result;

  /** How the text was before its first hot point. */
  struct TextDefaults {
    int anchor = 1;
    int orientationReference = 0;
    double angle = 0;
  };
  std::unique_ptr<TextDefaults> _textDefaults;
};
