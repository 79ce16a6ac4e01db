#pragma once
// How exactly curves are drawn: the largest distance between a curve and its segments.

/** 1: the fixed accuracy counts; otherwise, as at the start, the proportional one. */
int ZolGet2DAccuracyMode();
void ZolSet2DAccuracyMode(int mode);

inline float ZolGet2DFixedAccuracy() { return 0.01f; }
/** Percent of the radius. */
inline float ZolGet2DProportionnalAccuracy() { return 1.0f; }
inline float ZolGet3DFixedAccuracy() { return 0.01f; }
