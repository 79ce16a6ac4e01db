#pragma once
#include "ZolBaseUnknown.h"
#include "ZolDrwAnchorPoint.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrwTextProperties);

/**
 * The plain properties of a text: type, name and first value, each with a getter and a setter.
 * Those of the first table belong to single characters, the others to the annotation as a whole. Lengths are
 * millimetres, angles degrees, colours packed words of red, green, blue and alpha.
 */
// clang-format off
#define ZOL_CHARACTER_PROPERTIES(Property)                \
  Property(ZolUnicodeString, FontName, "Vsk Regular.ttf") \
  Property(double, FontSize, 3.5)                         \
  Property(int, FontColor, 0x000000FF)                    \
  Property(unsigned char, Bold, 0)                        \
  Property(unsigned char, Italic, 0)                      \
  Property(unsigned char, Underline, 0)                   \
  Property(unsigned char, Overline, 0)                    \
  Property(unsigned char, Strikethrough, 0)               \
  Property(unsigned char, Superscript, 0)                 \
  Property(unsigned char, Subscript, 0)                   \
  Property(int, Kerning, 0)

#define ZOL_ANNOTATION_PROPERTIES(Property)                 \
  Property(int, Color, 0x000000FF)                         \
  Property(int, Justification, 1) /* 1: left */            \
  Property(int, FrameType, 0)                              \
  Property(ZolUnicodeString, FrameName, "")                \
  Property(int, FrameColor, 0x000000FF)                    \
  Property(double, FrameThickness, 0.13)                   \
  Property(int, FrameLineType, 1)                          \
  Property(int, AutoFlip, 0)                               \
  Property(int, LineSpacingMode, 0)                        \
  Property(double, LineSpacing, 0)                         \
  Property(int, Mirroring, 0)                              \
  Property(double, FontRatio, 100)                         \
  Property(double, FontSlant, 0)                           \
  Property(int, FontPitch, 0)                              \
  Property(double, CharacterSpacing, 0)                    \
  Property(int, UnitDisplayMode, 0)                        \
  Property(int, ScaleMode, 0) /* 1: scaled with the view */ \
  Property(int, TextBoxDisplay, 0)                         \
  Property(int, TextBackField, 0)                          \
  Property(double, SuperscriptOffset, 0)                   \
  Property(double, SuperscriptSize, 0)                     \
  Property(double, SubscriptOffset, 0)                     \
  Property(double, SubscriptSize, 0)                       \
  Property(int, BlankingMode, 1)
// clang-format on

/**
 * How the text of an annotation looks and where its box stands.
 * Getters write their value only with S_OK; 0x40202 means several values. Changes apply to the whole annotation, or
 * to the current sub-string of a text when it is a range.
 */
class ZolIDrwTextProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwTextProperties);

public:
#define ZOL_DECLARE(Type, Name, First)                         \
  virtual HRESULT Get##Name(Type& value) { return E_NOTIMPL; } \
  virtual HRESULT Set##Name(const Type& value) { return E_NOTIMPL; }
  ZOL_CHARACTER_PROPERTIES(ZOL_DECLARE)
  ZOL_ANNOTATION_PROPERTIES(ZOL_DECLARE)
#undef ZOL_DECLARE

  /** 0 none, 1 at the width, 2 kept for a width to come. Fails for an annotation that never wraps. */
  virtual HRESULT IsWrapped(int& mode) { return E_NOTIMPL; }
  /** Mode 2 with width 0 takes the present width. */
  virtual HRESULT SetWrappingWidth(int mode, double width) { return E_NOTIMPL; }
  virtual HRESULT GetWrappingWidth(double& width) { return E_NOTIMPL; }

  /** The place of the box that stands on the position: the position stays, the box moves. */
  virtual HRESULT GetAnchorPoint(ZolDrwAnchorPoint& anchor) { return E_NOTIMPL; }
  virtual HRESULT SetAnchorPoint(const ZolDrwAnchorPoint& anchor) { return E_NOTIMPL; }
  HRESULT SetAnchorPoint(int code) { return SetAnchorPoint(static_cast<ZolDrwAnchorPoint>(code)); }
  /** The text keeps the array. An entry 20 makes callers add 20 to anchor codes. */
  virtual HRESULT GetSupportedAnchorTypes(int& count, const int*& codes) { return E_NOTIMPL; }

  virtual HRESULT GetSupportedFrameTypes(int& count, const int*& codes) { return E_NOTIMPL; }

  /** A symbol before the text, no part of its string. */
  virtual HRESULT GetSymbol(ZolUnicodeString& tag) { return E_NOTIMPL; }
  virtual HRESULT SetSymbol(const ZolUnicodeString& tag) { return E_NOTIMPL; }
  virtual HRESULT GetSupportedSymbols(ZolListValZolUnicodeString& tags) { return E_NOTIMPL; }

  /** Recomputes the box. */
  virtual HRESULT Refresh(const int& context) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwTextProperties : ZolTie<ZolIDrwTextProperties, T> {
  using ZolTie<ZolIDrwTextProperties, T>::ZolTie;
#define ZOL_DECLARE(Type, Name, First)                                                 \
  HRESULT Get##Name(Type& value) override { return this->Target()->Get##Name(value); } \
  HRESULT Set##Name(const Type& value) override { return this->Target()->Set##Name(value); }
  ZOL_CHARACTER_PROPERTIES(ZOL_DECLARE)
  ZOL_ANNOTATION_PROPERTIES(ZOL_DECLARE)
#undef ZOL_DECLARE
  HRESULT IsWrapped(int& mode) override { return this->Target()->IsWrapped(mode); }
  HRESULT SetWrappingWidth(int mode, double width) override
  {
    return this->Target()->SetWrappingWidth(mode, width);
  }
  HRESULT GetWrappingWidth(double& width) override { return this->Target()->GetWrappingWidth(width); }
  HRESULT GetAnchorPoint(ZolDrwAnchorPoint& anchor) override
  {
    return this->Target()->GetAnchorPoint(anchor);
  }
  HRESULT SetAnchorPoint(const ZolDrwAnchorPoint& anchor) override
  {
    return this->Target()->SetAnchorPoint(anchor);
  }
  HRESULT GetSupportedAnchorTypes(int& count, const int*& codes) override
  {
    return this->Target()->GetSupportedAnchorTypes(count, codes);
  }
  HRESULT GetSupportedFrameTypes(int& count, const int*& codes) override
  {
    return this->Target()->GetSupportedFrameTypes(count, codes);
  }
  HRESULT GetSymbol(ZolUnicodeString& tag) override { return this->Target()->GetSymbol(tag); }
  HRESULT SetSymbol(const ZolUnicodeString& tag) override { return this->Target()->SetSymbol(tag); }
  HRESULT GetSupportedSymbols(ZolListValZolUnicodeString& tags) override
  {
    return this->Target()->GetSupportedSymbols(tags);
  }
  HRESULT Refresh(const int& context) override { return this->Target()->Refresh(context); }
};

/** Base of other implementations: what they leave out answers E_NOTIMPL. */
class ZolDrwExtITextProperties : public ZolIDrwTextProperties {
  ZOL_CLASS(ZolDrwExtITextProperties);
};
