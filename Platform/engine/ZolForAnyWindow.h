#pragma once

/** What the user starts by its name works on a drawing, and says so where the window shows none. A command that also works on
 * parts and products says it here, beside its factory. */
#define ZOL_FOR_ANY_WINDOW(Class) \
  [[maybe_unused]] static const bool s_##Class##IsForAnyWindow = ZolAddCommandForAnyWindow(#Class)

bool ZolAddCommandForAnyWindow(const char* commandClass);
