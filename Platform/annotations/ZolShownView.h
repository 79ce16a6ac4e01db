#pragma once

class ZolFeatureObject;

/** Whether the view is seen in what the holder holds, at any depth: in a ditto, in a cell of a table, inside a label. */
bool ZolIsViewShownIn(const ZolFeatureObject& holder, const ZolFeatureObject* view);
