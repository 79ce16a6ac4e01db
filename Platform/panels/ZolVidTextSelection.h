#pragma once
/** Selected text of an editor: caret positions from 0, the end excluded. (-2, -2) is no selection. */
class ZolVidTextSelection {
public:
  ZolVidTextSelection() = default;
  ZolVidTextSelection(int start, int end) : _start(start), _end(end) {}

  void Reset() { *this = ZolVidTextSelection(); }
  int GetStart() const { return _start; }
  int GetEnd() const { return _end; }
  bool operator==(const ZolVidTextSelection&) const = default;

private:
  int _start = -2;
  int _end = -2;
};
