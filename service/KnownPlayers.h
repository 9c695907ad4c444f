// How others see a player, or somebody of the town.
#pragma once
#include "Database.h"
#include "People.h"
#include "cloud/requests/ProfileRecords.h"

// None without a profile of this id. Whose it is, and on which device, isn't said.
std::optional<ProfileDTO> PlayerWith(Database& data, const std::string& profileId);

// The level is the next one to win, as players count.
ProfileDTO SeenAs(const Person& person, int level);

std::int64_t LevelOf(const Json& publicData);
