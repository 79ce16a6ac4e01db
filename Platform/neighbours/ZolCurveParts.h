#pragma once
#include <memory>
#include <vector>

#include "ZolPlaneCurve.h"

typedef std::shared_ptr<const ZolPlaneCurve> ZolSharedCurve;

/** The part between two parameters of a curve, the first one smaller. Its own parameters may be others. */
ZolSharedCurve ZolCutCurve(const ZolSharedCurve& curve, double first, double last);

/** Lines, arcs of at most half a turn, and pieces of splines: curves that hardly cross themselves, in the order in which they
 * follow each other. */
std::vector<ZolSharedCurve> ZolSplitCurve(const ZolSharedCurve& curve);

/** Parameters from one end to the other, so close that the chords between them are nearer to the curve than the tolerance. */
std::vector<double> ZolSampleCurve(const ZolPlaneCurve& curve, double tolerance);
