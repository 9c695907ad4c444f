// How far new players come.
#pragma once
#include "Database.h"

namespace FirstSteps {
// Of a record that the game's analytics has sent; others are passed over.
void Keep(const Json& record, const std::string& install, Database& data);
}  // namespace FirstSteps
