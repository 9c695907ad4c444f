// Checks that a copy of the player's document has arrived undamaged. Anything lost on the way would
// be merged as if another device had removed it.
#pragma once
#include "UserSettingsRecords.h"

std::string DigestOf(const UserSettingsDTO& userSettings);
bool IsIntact(const UserSettingsResult& result);
