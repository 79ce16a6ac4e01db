#pragma once
// How a view is laid out on the 3D model. Where several views are defined together, the last value of some of these says
// that they differ.

/** Along what the first direction of a view runs. */
enum ZolQelOrientationType : int {
  ZolQelImplicitOrientation = 0,  // as it is
  ZolQelAlongXAxis = 1,
  ZolQelAlongYAxis = 2,
  ZolQelAlongZAxis = 3,
  ZolQelParallelToLine = 4,
  ZolQelNormalToSurface = 5
};

enum ZolQelSupportType : int {
  ZolQelSupportFromReference = 0,
  ZolQelSupportFromProfile = 1,
  ZolQelDifferentSupportTypes = 2
};

/** Whether the view looks at its support from behind. */
enum ZolQelInvertMode : int { ZolQelNotInverted = 0, ZolQelInverted = 1, ZolQelDifferentlyInverted = 2 };

/** Whether a view follows the element on which it lies. */
enum ZolQelAssociativityMode : int {
  ZolQelIsolated = 0,
  ZolQelAssociative = 1,
  ZolQelDifferentlyAssociative = 2
};

enum ZolQelViewType : int {
  ZolQelProjectionView = 0,
  ZolQelSectionView = 1,
  ZolQelSectionCut = 2,
  ZolQelAxonometricView = 3
};
