#pragma once
// How an annotation or leader hangs on the element that it follows.

/** The part of the element that is followed. */
enum ZolAssProjectingMode : int {
  ZolAssOnElement = 0,
  ZolAssOnHotPoint = 2,
  ZolAssOnExtensionLine = 3,  // of a dimension, or the dimension as a whole
  ZolAssOnDimensionPart = 4,
  ZolAssOnDimensionValue = 5,
  ZolAssOnDimensionLine = 6,
  ZolAssOnDimensionLineTwoParts = 7,
  ZolAssAlignedOnDimensionLine = 8
};

/** 1: the element is an annotation that is no dimension; 2: the annotation keeps its place. */
enum ZolAssPositioningBehavior : int { ZolAssStandard = 0, ZolAssOnAnnotation = 1, ZolAssKeepPlace = 2 };

/** Who asks for an association; 2: the associativity commands. */
enum ZolDuiAssocRefType : int {};

/** Whether an annotation takes the nearest hot point always, or only when the pick meets it. */
enum ZolDuiAssocTgtHotPointType : int { ZolAssocCapturedHotPoint = 0, ZolAssocNearestHotPoint = 1 };
