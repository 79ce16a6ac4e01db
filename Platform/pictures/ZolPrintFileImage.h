#pragma once
#include <functional>
#include <string>
#include <vector>

class ZolPrintGenerator;

/** Where an image lies on the paper. */
struct ZolPrintPlace {
  float scale = 1, x = 0, y = 0;
  bool printsWhite = true;
};

/** One drawing call: gives a generator what the file draws, at its place. */
typedef std::function<void(ZolPrintGenerator&, const ZolPrintPlace&)> ZolPrintCall;

/**
 * A vector file as the list of its drawing calls, in millimetres, y upwards.
 * Files come from anywhere: one that is damaged, or larger than the limits, has neither size nor calls.
 */
class ZolPrintFileImage {
public:
  /** Format "SVG", "CGM", "PS" or "HPGL2". */
  ZolPrintFileImage(const char* path, const char* format);

  /** The format of which a file seems to be by its first bytes; empty for none of the above. */
  static std::string FindFormat(const std::string& start);

  bool IsReadable() const { return _isReadable; }
  /** (0, 0) for a file that cannot be read. */
  void GetSize(float& width, float& height) const { width = _width, height = _height; }
  /** Where the lower left corner lies for the calls. */
  void GetOrigin(float& x, float& y) const { x = _x, y = _y; }
  const std::vector<ZolPrintCall>& GetCalls() const { return _calls; }

  /** For tests: until the next reset the path is read as these calls. */
  static void SetCalls(const char* path, float width, float height, const std::vector<ZolPrintCall>& calls);

private:
  bool _isReadable = false;
  float _x = 0, _y = 0, _width = 0, _height = 0;
  std::vector<ZolPrintCall> _calls;
};
