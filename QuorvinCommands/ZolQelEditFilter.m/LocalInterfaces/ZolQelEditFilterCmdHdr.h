#pragma once
#include "ZolCommandHeader.h"
#include "ZolQelEditFilterCmd.h"

/** A button of the bar beside what is selected in the filter editor. Most show a property that the selected rows have in
 * common, and switch it. */
struct ZolEditFilterButton {
  typedef ZolQelEditFilterVisualization Visualization;

  const char* header;
  unsigned attribute;                    // without which the filter has no such button; 0 for none
  int (*getMode)(const Visualization&);  // null: it only starts something
  const char* options[3];                // for Execute of the command, by the mode: off, on, different
  const char* icon;                      // with "Unknown" behind it for rows that differ

  static const std::vector<ZolEditFilterButton>& GetAll();
  static constexpr const char* RGBA = "ZolQelEditFilterRGBAHdr";
  static constexpr const char* SelectAll = "ZolQelEditFilterSelectAllAnnotHdr";

  bool IsVisibility() const { return attribute == ZolQelEditFilterCmd::Visibility; }
  /** A displaying filter has its own icon for the visibility. */
  ZolString GetIcon(ZolQelEditFilterMode filterMode) const;
};

/** The header of such a button, one for each running command. */
class ZolQelEditFilterCmdHdr : public ZolCommandHeader {
  ZOL_CLASS(ZolQelEditFilterCmdHdr);

public:
  ZolQelEditFilterCmdHdr(const ZolEditFilterButton& button, ZolQelEditFilterCmd* command);

  /** Pressed or not, by what the command edits now. */
  void UpdateState();

  HRESULT Start() override;
  ZolUnicodeString GetHelp() const override;
  ZolString GetIconName() const override;
  ZolString GetResourceFile(int level) const override;
  ZolString GetCommandLibrary() const override { return "QuorvinCommands"; }

protected:
  struct Edited {
    ZolQelEditFilterVisualization visualization;
    ZolQelEditFilterMode filterMode;
  };
  /** Null, and a failed check, when the command is gone. */
  std::optional<Edited> GetEdited() const;

private:
  int GetMode(const Edited& edited) const;

  const ZolEditFilterButton& _button;
  ZolBaseUnknown_WR _command;
};

/** Switches the colour on and off. Its icon is drawn in the colour. */
class ZolQelEditFilterCmdRGBAHdr : public ZolQelEditFilterCmdHdr {
  ZOL_CLASS(ZolQelEditFilterCmdRGBAHdr);

public:
  using ZolQelEditFilterCmdHdr::ZolQelEditFilterCmdHdr;

  /** Whether there is a colour to switch. */
  bool HasColor() const;
  /** E_UNEXPECTED without one. */
  HRESULT GetColor(ZolQelRGBA& color) const;
  ZolString GetIconName() const override;
};
