#pragma once

/** What kind of dimension system is to be made: 1 chained, 2 stacked, 3 cumulated, 4 nested. */
class ZolDimSystemDefinition {
public:
  explicit ZolDimSystemDefinition(int type) : _type(type) {}
  int GetType() const { return _type; }

private:
  int _type;
};
