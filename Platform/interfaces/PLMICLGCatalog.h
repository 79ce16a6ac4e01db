#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(PLMICLGCatalog, PLMICLGChapterBase);

/** Marks a part of a catalog that can be filled. */
class PLMICLGChapterBase : public ZolBaseUnknown {
  ZOL_INTERFACE(PLMICLGChapterBase);
};

/** Marks a catalog, which is its own first chapter. */
class PLMICLGCatalog : public ZolBaseUnknown {
  ZOL_INTERFACE(PLMICLGCatalog);
};

template <class T>
struct TiePLMICLGChapterBase : ZolTie<PLMICLGChapterBase, T> {
  using ZolTie<PLMICLGChapterBase, T>::ZolTie;
};
template <class T>
struct TiePLMICLGCatalog : ZolTie<PLMICLGCatalog, T> {
  using ZolTie<PLMICLGCatalog, T>::ZolTie;
};
