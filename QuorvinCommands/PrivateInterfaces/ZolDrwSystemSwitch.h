#pragma once

/**
 * Turns the selection of whole dimension systems off while a command runs. The command has one of these. The user gets the
 * mode back that he had before the first command turned it off, when the last one has turned it on again.
 */
class ZolDrwSystemSwitch {
public:
  ZolDrwSystemSwitch() = default;
  ZolDrwSystemSwitch(const ZolDrwSystemSwitch&) = delete;
  ZolDrwSystemSwitch& operator=(const ZolDrwSystemSwitch&) = delete;
  ~ZolDrwSystemSwitch() { ActivateSystemSwitch(); }

  // Each does nothing the second time.
  void DeactivateSystemSwitch();
  void ActivateSystemSwitch();

private:
  bool _isOff = false;
};
