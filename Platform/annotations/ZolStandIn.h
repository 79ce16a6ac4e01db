#pragma once

class ZolFeatureObject;

/** Puts a copy of the original, a text or leader of a detail, under the ditto or what stands there for the original's father.
 * It stands for the original, and what it holds for what that holds. */
void ZolAddStandIn(ZolFeatureObject& father, ZolFeatureObject& original);
