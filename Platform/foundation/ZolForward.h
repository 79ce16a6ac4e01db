#pragma once
// A header declares itself and what it only passes on: ZOL_FORWARD(ZolISheet, ZolIView). A handle of a declared type can
// be passed, returned and destroyed, so interface headers include no other.

template <class T>
class ZolVar;

#define ZOL_FORWARD(...) ZOL_RESCAN(ZOL_FORWARD_ONE(__VA_ARGS__))
#define ZOL_FORWARD_ONE(Class, ...) \
  class Class;                      \
  typedef ZolVar<Class> Class##_var __VA_OPT__(; ZOL_FORWARD_AGAIN ZOL_NO_ARGUMENTS(__VA_ARGS__))
#define ZOL_FORWARD_AGAIN() ZOL_FORWARD_ONE
#define ZOL_NO_ARGUMENTS    ()

// A macro does not expand within itself: each scan takes one class, and there are enough for 85.
#define ZOL_RESCAN(...)    ZOL_RESCAN_16(ZOL_RESCAN_16(ZOL_RESCAN_16(ZOL_RESCAN_16(__VA_ARGS__))))
#define ZOL_RESCAN_16(...) ZOL_RESCAN_4(ZOL_RESCAN_4(ZOL_RESCAN_4(ZOL_RESCAN_4(__VA_ARGS__))))
#define ZOL_RESCAN_4(...)  ZOL_RESCAN_1(ZOL_RESCAN_1(ZOL_RESCAN_1(ZOL_RESCAN_1(__VA_ARGS__))))
#define ZOL_RESCAN_1(...)  __VA_ARGS__
