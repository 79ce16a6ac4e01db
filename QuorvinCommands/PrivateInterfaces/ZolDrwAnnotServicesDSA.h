#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolFrmEditor;
class ZolPathElement;
ZOL_FORWARD(ZolIDrwText);

/** What the text and attribute-link commands share. Nothing is kept between two calls. */
class ZolDrwAnnotServicesDSA {
public:
  /** Has the annotation drawn anew. */
  static HRESULT AnnotationModifyEvent(ZolBaseUnknown* annotation);

  /** Tabulations become blanks; false, and `out` untouched, for a text of fewer than two characters. */
  static unsigned char CleanTextString(const ZolUnicodeString& in, ZolUnicodeString& out);
  static unsigned char ValidTextString(const ZolUnicodeString& text);
  static unsigned char StringEmpty(const ZolUnicodeString& text);

  static HRESULT GetTextFromPath(ZolBaseUnknown* path, ZolIDrwText** text);
  static ZolIDrwText* IsAText(ZolPathElement* path);

  /** The element nearest the leaf whose parameters can be linked into a text of the annotation. */
  static HRESULT GetAttrLinkObject(ZolBaseUnknown* annotation, ZolPathElement* path,
                                   ZolBaseUnknown** element);
  static unsigned char ValidAttrLinkObject(ZolBaseUnknown* annotation, ZolBaseUnknown* element);
  static unsigned char ValidAttrLinkObject(ZolBaseUnknown* annotation, ZolPathElement* path);
  static void GetParmList(ZolISpecObject* feature, ZolListValZolBaseUnknown_var& parameters);

  /** Frames the selected annotation, or the selected cell of a table, in the viewer of that editor, else in the current one. */
  static void ReframeSelected(ZolPathElement* selection, ZolFrmEditor* editor = nullptr);
};
