#pragma once

class ZolDrwVersioningToolbox {
public:
  /** How the agents of annotations' manipulators are named: the present way is 2. */
  static int GetDrwAnnotManipAgentNamingVersion() { return 2; }
};
