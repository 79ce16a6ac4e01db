/*
 * Lets every candidate through unless a subclass overrides GetStatus.
 */
#include "ZolAcquisitionFilter.h"

ZOL_REGISTER(ZolAcquisitionFilter, Implementation, ZolBaseUnknown, "ZolNull");

unsigned char ZolAcquisitionFilter::GetStatus(ZolCommand*, void*) { return 1; }
