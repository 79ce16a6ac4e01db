#pragma once
#include "ZolBaseUnknown.h"

/** Stands beside a picked dimension in a path and names the part that was picked. */
class ZolDrwAnndDecodeLeaf : public ZolBaseUnknown {
  ZOL_CLASS(ZolDrwAnndDecodeLeaf);

public:
  ZolDrwAnndDecodeLeaf(int main, int sub, int number) : gpMain(main), gpSub(sub), gpNumer(number) {}

  int gpMain;  // 1 value, 2 and 4 line, 3 extension line
  int gpSub;
  int gpNumer;
};
