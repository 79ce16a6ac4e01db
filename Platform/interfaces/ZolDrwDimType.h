#pragma once
// Codes of dimensions: what is measured, how, and how it is drawn.

enum ZolDrwDimType : int {
  ZolDrwDimDistance = 0,
  ZolDrwDimDistanceOffset = 1,
  ZolDrwDimLength = 2,
  ZolDrwDimLengthCurvilinear = 3,
  ZolDrwDimAngle = 4,
  ZolDrwDimRadiusCenter = 5,
  ZolDrwDimRadiusTangent = 6,
  ZolDrwDimRadiusCylinder = 7,
  ZolDrwDimRadiusEdge = 8,
  ZolDrwDimDiameterCenter = 9,
  ZolDrwDimDiameterTangent = 10,
  ZolDrwDimDiameterCylinder = 11,
  ZolDrwDimDiameterEdge = 12,
  ZolDrwDimDiameterCone = 13,
  ZolDrwDimChamfer = 14,
  ZolDrwDimNoExtensionLine = 15,
  ZolDrwDimNone = 20,  // also that of coordinate dimensions
  ZolDrwDimAngle2 = 21,
  ZolDrwDimLengthCircular = 22,
  ZolDrwDimFillet = 23,
  ZolDrwDimDrivenTwice = 24,
  ZolDrwDimMinimumDistance = 26
};

/** The direction in which a length is measured. Modes 6 and 7 only occur as applied ones. */
enum ZolDrwDimMeasuringMode : int {
  ZolDrwDimMeasureProjected = 0,
  ZolDrwDimMeasureHorizontal = 1,
  ZolDrwDimMeasureVertical = 2,
  ZolDrwDimMeasureOnElement = 3,
  ZolDrwDimMeasureUserDirection = 4,
  ZolDrwDimMeasureTrue = 5
};

/** The direction in which the dimension line is drawn. */
enum ZolDrwDimRepresentationMode : int {
  ZolDrwDimRepLinearHorizontal = 1,
  ZolDrwDimRepLinearVertical = 2,
  ZolDrwDimRepLinear = 3,
  ZolDrwDimRepIsometric = 5,
  ZolDrwDimRepParallel = 6,
  ZolDrwDimRepOffset = 7
};

/** Whether dimensions are created alone or as a system. */
enum ZolDrwDimMode : int {
  ZolDrwDimModeSingle = 0,
  ZolDrwDimModeCumulated = 1,
  ZolDrwDimModeSingle2 = 2,
  ZolDrwDimModeChained = 3,
  ZolDrwDimModeStacked = 4
};
