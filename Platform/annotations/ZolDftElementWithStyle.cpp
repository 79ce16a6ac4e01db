#include "ZolDftElementWithStyle.h"

#include <cstdio>

#include "ZolAnnotationObject.h"
#include "ZolIDftStyleManager.h"
#include "ZolIVisProperties.h"
#include "ZolStandardObject.h"

ZOL_REGISTER(ZolDftElementWithStyle, Implementation, ZolIDftElementWithStyle, "ZolNull");

HRESULT ZolDftElementWithStyle::SetGraphicProperties(ZolIDftStyle* style, const char* group,
                                                     ZolIVisProperties* properties, int, int, int, int)
{
  ZOL_CHECK_PTR(style && properties, return E_UNEXPECTED);
  const auto nameOf = [group](const char* parameter) { return ZolString(group) + "." + parameter; };
  const auto set = [&](ZolVisPropertyKind kind, const ZolVisPropertiesValues& values) {
    return properties->SetPropertiesAtt(values, kind, ZolVisLines);
  };
  ZolVisPropertiesValues values;
  HRESULT result = S_OK;
  ZolUnicodeString color;
  unsigned int red, green, blue;
  if (SUCCEEDED(style->GetParameter(nameOf("Color"), 1, color)) &&
      std::sscanf(color.ToUtf8().c_str(), "%u,%u,%u", &red, &green, &blue) == 3) {
    values.SetColor(red, green, blue);
    result = set(ZolVisColor, values);
  }
  double number = 0;
  if (SUCCEEDED(result) && SUCCEEDED(style->GetParameter(nameOf("LineType"), 1, number))) {
    values.SetLineType(static_cast<unsigned int>(number));
    result = set(ZolVisLineType, values);
  }
  if (SUCCEEDED(result) && SUCCEEDED(style->GetParameter(nameOf("Thickness"), 1, number))) {
    values.SetWidth(static_cast<unsigned int>(number));
    result = set(ZolVisWidth, values);
  }
  return result;
}

/** Drawn points and curves. */
class ZolSketchStyle : public ZolDftElementWithStyle {
  ZOL_CLASS(ZolSketchStyle);

public:
  HRESULT ApplyStyle(ZolIDftStyle* style, int, int context) override
  {
    return SetGraphicProperties(style, "Graphic", ZolIVisProperties_var(GetImpl()), 0, 0, context, 0);
  }
};
ZOL_REGISTER(ZolSketchStyle, CodeExtension, ZolIDftElementWithStyle, "ZolSketchPoint", "ZolSketchCurve");
ZOL_BOA(ZolIDftElementWithStyle, ZolSketchStyle);

/** Annotations of the drawing. */
class ZolAnnotationStyle : public ZolDftElementWithStyle {
  ZOL_CLASS(ZolAnnotationStyle);

public:
  HRESULT ApplyStyle(ZolIDftStyle* style, int, int context) override
  {
    auto* const known = ZolSysDynamicCast<ZolStyleObject>(style);
    ZOL_CHECK_PTR(known, return E_UNEXPECTED);
    ZolSysDynamicCast<ZolAnnotationObject>(this)->TakeStyle(*known);
    return SetGraphicProperties(style, "Graphic", ZolIVisProperties_var(GetImpl()), 0, 0, context, 0);
  }
};
ZOL_REGISTER(ZolAnnotationStyle, CodeExtension, ZolIDftElementWithStyle, "ZolAnnotationObject");
ZOL_BOA(ZolIDftElementWithStyle, ZolAnnotationStyle);
