#include "engine/node/register.h"

#include <gtest/gtest.h>

namespace {
// Classes are registered once, as in the program.
struct RegisteredGroups : testing::Environment {
    void SetUp() override { RegisterLayoutGroups(); }
};

[[maybe_unused]] const auto* const groups = testing::AddGlobalTestEnvironment(new RegisteredGroups);
}  // namespace
