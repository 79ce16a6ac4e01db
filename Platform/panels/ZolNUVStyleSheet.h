#pragma once
// Style sheets: text resources that say which widgets a panel shows and what they are bound to.
//
//   style Default
//     ZolVidLayGrid -
//       ZolVidCtlLineEditor NameEditor  Text<Name  Selection=SelectedName  @FocusOut=NameEdited
//       ZolVidCtlButton -               Label:#Browse  Tooltip:"Choose a file"
//   template Line
//     ZolVidGPLabel -                   Text<Name
//
// A line is a class, an object name (- for none) and bindings. Indentation gives the tree. A line that begins with a
// binding goes on with the widget above.

#include <vector>

#include "ZolUnicodeString.h"

struct ZolNUVStyleBinding {
  enum Kind {
    Both,     // P=Q: the widget's P shows the source's Q, and the user's changes are written back
    Read,     // P<Q: the widget's P shows the source's Q
    Hand,     // P>Q: the widget's object P is written once to the source's Q
    Text,     // P:"text"
    Message,  // P:#Key, from the message catalogs of the source
    Route     // @E=H: the widget's event E runs the source's handler H
  };
  Kind kind;
  ZolString target;
  ZolUnicodeString source;
};

struct ZolNUVStyleWidget {
  int line;
  ZolString className;
  ZolString name;  // empty for none
  std::vector<ZolNUVStyleBinding> bindings;
  std::vector<ZolNUVStyleWidget> content;
};

/** A style of a control, whose source is the control, or a template of data objects, whose source is the object. */
struct ZolNUVStyle {
  ZolString sheet;
  ZolString name;
  bool isTemplate;
  std::vector<ZolNUVStyleWidget> widgets;
};

/** The style sheets of the process, by file name. */
class ZolNUVStyleSheet {
public:
  /** Null when the sheet or the style is unknown. A sheet is read at its first use. */
  static const ZolNUVStyle* FindStyle(const ZolString& sheet, const ZolString& style);
  static const ZolNUVStyle* FindTemplate(const ZolString& sheet, const ZolString& name);
  /** Registers a sheet given as text, in place of a file of that name. */
  static void Register(const ZolString& sheet, const char* text);

  /** Reports what is wrong in a line of a sheet. That line, or that binding, is left out. */
  static void Complain(const ZolString& sheet, int line, const ZolString& what);
};
