// Records how far new players get.
#pragma once
#include "Database.h"

namespace FirstSteps {
// Stores a record from the game's analytics if it's about a first step.
void StoreStep(const Json& record, const std::string& install, double at, Database& data);
}  // namespace FirstSteps
