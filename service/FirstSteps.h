// Records how far new players get.
#pragma once
#include "Database.h"

namespace FirstSteps {
// Call this with every record from the game's analytics. Only keeps those about first steps.
void StoreStep(const Json& record, const std::string& install, Database& data);
}  // namespace FirstSteps
