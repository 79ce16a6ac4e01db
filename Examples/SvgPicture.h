#pragma once
#include <string>

/** Writes what the current viewer shows as a picture; false when the file cannot be written. */
bool WriteSvgPicture(const std::string& file);
