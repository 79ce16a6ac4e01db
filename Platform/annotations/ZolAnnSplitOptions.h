#pragma once

/** How a table is cut into several. */
class ZolAnnSplitOptions {
public:
  // Where it is cut: the last one asked for. The limits count repeated rows.
  void ActivateMaxNumberOfRowsCriteria(int rows) { _criterion = MaxRows, _maxRows = rows; }
  /** In millimetres of the sheet. */
  void ActivateMaxHeightCriteria(double height) { _criterion = MaxHeight, _maxHeight = height; }
  /** Above the selected row. */
  void ActivateCurrentSelectionCriteria() { _criterion = Selection; }

  /** 1: side by side, 0: one below the other; with this distance between them. */
  void SetNewTableOffset(int direction, double distance) { _direction = direction, _distance = distance; }
  void SetNumberOfHeaderRowsToRepeat(int rows) { _headerRows = rows; }
  void SetNumberOfFooterRowsToRepeat(int rows) { _footerRows = rows; }
  /** The table grows upwards: its header is at the bottom. */
  void SetInvertedMode(unsigned char isInverted) { _isInverted = isInverted; }

  enum Criterion { MaxRows, MaxHeight, Selection };
  Criterion GetCriterion() const { return _criterion; }
  int GetMaxRows() const { return _maxRows; }
  double GetMaxHeight() const { return _maxHeight; }
  int GetDirection() const { return _direction; }
  double GetDistance() const { return _distance; }
  int GetHeaderRows() const { return _headerRows; }
  int GetFooterRows() const { return _footerRows; }
  bool IsInverted() const { return _isInverted; }
  bool operator==(const ZolAnnSplitOptions&) const = default;

private:
  Criterion _criterion = Selection;
  int _maxRows = 0;
  double _maxHeight = 0;
  int _direction = 0;
  double _distance = 0;
  int _headerRows = 0, _footerRows = 0;
  bool _isInverted = false;
};
