#pragma once
#include <optional>

#include "ZolDrwMemDialog.h"

class ZolDrwMemCheckButton;
class ZolDrwMemFrame;
class ZolDrwMemSpinner;
enum ZolQelSettingsLocation : int;

/** Asks how far lined-up dimensions stand from the reference and from each other, and what becomes of them. It remembers that. */
class ZolQelOffsetWnd : public ZolDrwMemDialog {
  ZOL_CLASS(ZolQelOffsetWnd);
  ZOL_CATALOG(ZolQelOffsetWnd, ZolDrwMemDialog);

public:
  explicit ZolQelOffsetWnd(ZolQelSettingsLocation location);
  void Build() override;

  /** What there is to line up; the rest cannot be entered. */
  struct Contents {
    bool hasLengths = false;  // or angles
    bool hasRadii = false;
    bool hasSingleOnes = false;  // not only systems
    bool areAllCumulated = false;
  };
  void Adapt(const Contents& contents);

  // In millimetres and degrees
  double GetBaseLength() const;
  double GetBaseAngle() const;
  double GetLength() const;
  double GetAngle() const;
  /** Of the engine. */
  unsigned GetStyle() const;
  /** Nothing when it cannot be chosen. */
  std::optional<bool> AddsFunnels() const;

protected:
  void ResetWidgets() override;

private:
  ZolDrwMemSpinner* AddSpinner(const char* name, int row, int column, bool isLength);
  ZolDrwMemCheckButton* AddCheckButton(ZolDialog* frame, const char* name);
  void AdaptFunnel(ZolCommand* = nullptr, ZolNotification* = nullptr, void* = nullptr);

  const ZolQelSettingsLocation _location;
  bool _hasSingleOnes = true;
  ZolDrwMemFrame* _frameOffset = nullptr;
  ZolDrwMemSpinner *_spinnerBaseLength = nullptr, *_spinnerBaseAngle = nullptr, *_spinnerLength = nullptr,
                   *_spinnerAngle = nullptr;
  ZolDrwMemCheckButton *_checkValStack = nullptr, *_checkValCumul = nullptr, *_checkAutoFunnel = nullptr,
                       *_systemsOnly = nullptr;
};
