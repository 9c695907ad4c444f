// Records how far new players get.
#pragma once
#include "Database.h"

namespace FirstSteps {
// Takes any record that the game's analytics has sent, and only keeps those of first steps.
void Keep(const Json& record, const std::string& install, Database& data);
}  // namespace FirstSteps
