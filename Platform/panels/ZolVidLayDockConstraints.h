/*
 * Holds plain values that describe where a box stands in a viewer. The layout data bundles one
 * dock setting with one side setting and stores copies, so later changes to the caller's objects
 * do not reach it. Every number starts at 0 and is stored as given, without a range check.
 */
#pragma once
/** Sides of the viewer to which a box is docked. */
class ZolVidLayDockConstraints {
public:
  void SetTopAttach(int on) { _top = on; }
  int GetTopAttach() const { return _top; }

private:
  int _top = 0;
};

/** Distances of a box from two sides of the viewer. */
class ZolVidLaySideAttachConstraints {
public:
  /* Replaces all four values together; the flags keep theirs. */
  void SetAttachment(int horizontalAttach, int horizontalOffset, int verticalAttach, int verticalOffset)
  {
    _horizontalAttach = horizontalAttach;
    _horizontalOffset = horizontalOffset;
    _verticalAttach = verticalAttach;
    _verticalOffset = verticalOffset;
  }
  int GetHorizontalAttach() const { return _horizontalAttach; }
  int GetHorizontalOffset() const { return _horizontalOffset; }
  int GetVerticalAttach() const { return _verticalAttach; }
  int GetVerticalOffset() const { return _verticalOffset; }
  void SetFlags(int flags) { _flags = flags; }
  int GetFlags() const { return _flags; }

private:
  int _horizontalAttach = 0, _horizontalOffset = 0;
  int _verticalAttach = 0, _verticalOffset = 0;
  int _flags = 0;
};

/** Where a box stands in its viewer. */
class ZolVidFraLayoutData {
public:
  void SetDockConstraints(const ZolVidLayDockConstraints& constraints) { _dock = constraints; }
  /* Refers to the stored copy, so a later SetDockConstraints shows through it. */
  const ZolVidLayDockConstraints& GetDockConstraints() const { return _dock; }
  void SetSideAttachConstraints(const ZolVidLaySideAttachConstraints& constraints) { _sides = constraints; }
  const ZolVidLaySideAttachConstraints& GetSideAttachConstraints() const { return _sides; }

private:
  ZolVidLayDockConstraints _dock;
  ZolVidLaySideAttachConstraints _sides;
};
