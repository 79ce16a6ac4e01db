#pragma once
#include <gtest/gtest.h>

#include "ZolBaseUnknown.h"

/** Resets the layer before a test and asserts after it that no check failed, nothing leaked and no command runs. */
class ZolTest : public testing::Test {
protected:
  ZolTest();
  /** Runs after the members of the derived fixture are gone. */
  ~ZolTest() override;

private:
  std::vector<std::pair<std::string, int>> _before;
};
