#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
class ZolUnicodeString;
ZOL_FORWARD(ZolIAnnBaseFactory, ZolIDrwLeader, ZolIDrwTable, ZolIDrwText, ZolIStringList);

/** Creates annotations in a view or detail, each with the current style of its type. */
class ZolIAnnBaseFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnBaseFactory);

public:
  virtual ZolIDrwText_var CreateText(double x, double y, const ZolUnicodeString& text) { return nullptr; }
  /** The text with leader number 1, whose points 1 and 0 lie at (x, y). */
  virtual ZolIDrwText_var CreateTextWithLeader(int kind, ZolIDrwLeader_var& leader, double x, double y,
                                               const ZolUnicodeString& text)
  {
    return nullptr;
  }
  /** `anchor` is the free end of its leader. */
  virtual HRESULT CreateBalloon(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                const ZolUnicodeString& text, ZolBaseUnknown_var& balloon)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT CreateTable(const ZolMathPoint2D& position, int rows, int columns, double rowHeight,
                              double columnWidth, ZolIDrwTable_var& table)
  {
    return E_NOTIMPL;
  }
  /** The titles are the first row; the cell texts follow line after line. */
  virtual HRESULT CreateTable(double x, double y, ZolIStringList* titles, ZolIStringList* cells, int columns,
                              ZolIDrwTable_var& table)
  {
    return E_NOTIMPL;
  }
  /** Symbol -999 is the style's; an element is attached to its end of the arrow. */
  virtual HRESULT CreateArrow(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, int symbol1, int symbol2,
                              ZolBaseUnknown* element1, ZolBaseUnknown* element2, ZolBaseUnknown_var& arrow)
  {
    return E_NOTIMPL;
  }
  /** A label that shows a copy of a detail or label, or nothing yet. */
  virtual HRESULT Create2DSymbol(ZolBaseUnknown* content, const ZolMathPoint2D& position,
                                 ZolBaseUnknown_var& label)
  {
    return E_NOTIMPL;
  }
  /** A copy of a text, table or label; its link templates come along, unresolved. Without a target it is free. */
  virtual HRESULT InstantiateTemplate(double x, double y, ZolBaseUnknown* target, ZolBaseUnknown* annTemplate,
                                      ZolBaseUnknown_var& instance)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIAnnBaseFactory : ZolTie<ZolIAnnBaseFactory, T> {
  using ZolTie<ZolIAnnBaseFactory, T>::ZolTie;
  ZolIDrwText_var CreateText(double x, double y, const ZolUnicodeString& text) override
  {
    return this->Target()->CreateText(x, y, text);
  }
  ZolIDrwText_var CreateTextWithLeader(int kind, ZolIDrwLeader_var& leader, double x, double y,
                                       const ZolUnicodeString& text) override
  {
    return this->Target()->CreateTextWithLeader(kind, leader, x, y, text);
  }
  HRESULT CreateBalloon(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                        const ZolUnicodeString& text, ZolBaseUnknown_var& balloon) override
  {
    return this->Target()->CreateBalloon(anchor, position, text, balloon);
  }
  HRESULT CreateTable(const ZolMathPoint2D& position, int rows, int columns, double rowHeight,
                      double columnWidth, ZolIDrwTable_var& table) override
  {
    return this->Target()->CreateTable(position, rows, columns, rowHeight, columnWidth, table);
  }
  HRESULT CreateTable(double x, double y, ZolIStringList* titles, ZolIStringList* cells, int columns,
                      ZolIDrwTable_var& table) override
  {
    return this->Target()->CreateTable(x, y, titles, cells, columns, table);
  }
  HRESULT CreateArrow(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, int symbol1, int symbol2,
                      ZolBaseUnknown* element1, ZolBaseUnknown* element2, ZolBaseUnknown_var& arrow) override
  {
    return this->Target()->CreateArrow(p1, p2, symbol1, symbol2, element1, element2, arrow);
  }
  HRESULT Create2DSymbol(ZolBaseUnknown* content, const ZolMathPoint2D& position,
                         ZolBaseUnknown_var& label) override
  {
    return this->Target()->Create2DSymbol(content, position, label);
  }
  HRESULT InstantiateTemplate(double x, double y, ZolBaseUnknown* target, ZolBaseUnknown* annTemplate,
                              ZolBaseUnknown_var& instance) override
  {
    return this->Target()->InstantiateTemplate(x, y, target, annTemplate, instance);
  }
};
