#pragma once
// Controls in which the user picks one of several objects.

#include "ZolNUVList.h"
#include "ZolVidCtl.h"

/** A label with an image: what a plain line shows. It publishes "Label" and "Image". */
class ZolVidImageAndLabelData : public ZolBaseUnknown {
  ZOL_CLASS(ZolVidImageAndLabelData);

public:
  explicit ZolVidImageAndLabelData(const ZolUnicodeString& label = "", const ZolUnicodeString& image = "");
  void SetLabel(const ZolUnicodeString& label) { _label = label; }
  const ZolUnicodeString& GetLabel() const { return _label; }
  /** Empty for none. */
  void SetImage(const ZolUnicodeString& image);
  const ZolUnicodeString& GetImage() const { return _image; }

private:
  ZolUnicodeString _label, _image;
};

/** Base of combos and flyouts. The selected object stays selected while others come and go. */
class ZolVidCtlChoice : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlChoice);

public:
  using ZolVidCtl::ZolVidCtl;

  int GetLineCount() const { return _lines->GetCount(); }
  /** Null outside. */
  ZolBaseUnknown_var GetLineData(int index) const { return _lines->GetItem(index); }
  void AppendLine(const ZolBaseUnknown_var& data) { _lines->Append(data); }
  void InsertLine(const ZolBaseUnknown_var& data, int index) { _lines->InsertAt(index, data); }
  void RemoveLine(int index) { _lines->RemoveAt(index); }
  void Clear() { _lines->RemoveAll(); }
  /** The lines, for whoever fills them through the published property "Items". */
  ZolINUVCollection_var GetItems() { return _lines; }

  /** -1 for none. */
  int GetSelectedIndex() const { return _selected ? _lines->IndexOf(_selected) : -1; }
  void SetSelectedIndex(int index) { _selected = GetLineData(index); }

protected:
  /** The user has picked a line, perhaps the present one again. */
  virtual ZolNUVEvent* GetPickEvent() const = 0;

private:
  friend class ZolVidDriver;
  bool OnUserPick(int index);

  ZolVar<ZolNUVList> _lines = ZolTake(new ZolNUVList);
  ZolBaseUnknown_var _selected;
};

/** The lines are labels, each with or without an image. */
class ZolVidCtlSimpleCombo : public ZolVidCtlChoice {
  ZOL_CLASS(ZolVidCtlSimpleCombo);

public:
  using ZolVidCtlChoice::ZolVidCtlChoice;

  void SetLines(const ZolListValZolUnicodeString& labels);
  void AddLine(const ZolUnicodeString& label, const ZolUnicodeString& image = "", int = 0, int = 0);
  ZolUnicodeString GetLineLabel(int index) const;

  static ZolNUVEvent* Selected();

protected:
  bool IsTabStop() const override { return true; }
  ZolNUVEvent* GetPickEvent() const override { return Selected(); }
};

/** The lines are objects, each shown by a template of a style sheet. */
class ZolVidCtlCustomCombo : public ZolVidCtlChoice {
  ZOL_CLASS(ZolVidCtlCustomCombo);

public:
  using ZolVidCtlChoice::ZolVidCtlChoice;

  void SetDataTemplate(const ZolString& sheet, const ZolString& name) { _line = {sheet, name}; }
  /** For the selected line while the combo is closed. */
  void SetTopLineDataTemplate(const ZolString& sheet, const ZolString& name) { _topLine = {sheet, name}; }
  /** The same while no line is selected. */
  void SetDefaultTopLineDataTemplate(const ZolString& sheet, const ZolString& name)
  {
    _defaultTopLine = {sheet, name};
  }
  void SetDefaultTopLineData(const ZolBaseUnknown_var& data) { _defaultTopLineData = data; }
  /** What the closed combo shows: a new widget, or null. */
  ZolVidCtl* CreateTopLine() const;

  static ZolNUVEvent* Selected();

protected:
  bool IsTabStop() const override { return true; }
  ZolNUVEvent* GetPickEvent() const override { return Selected(); }

private:
  struct Template {
    ZolString sheet, name;
  };
  Template _line, _topLine, _defaultTopLine;
  ZolBaseUnknown_var _defaultTopLineData;
};
