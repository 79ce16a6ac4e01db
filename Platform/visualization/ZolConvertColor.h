#pragma once

/** Red, green and blue from 0 to 255; hue, saturation and lightness from 0 to 1. */
void ZolConvertIntRGBToFloatHSL(int r, int g, int b, float& h, float& s, float& l);
void ZolConvertFloatHSLToIntRGB(float h, float s, float l, int& r, int& g, int& b);
