// The profiles of players, real or made up, as other players see them.
#pragma once
#include "Database.h"
#include "People.h"
#include "cloud/requests/ProfileRecords.h"

// Not set if no profile has this id. The result doesn't reveal the player's account or device.
std::optional<ProfileDTO> FindPlayerProfile(Database& data, const std::string& profileId);

// level is the next one to win, counted from 1.
ProfileDTO ProfileOfPerson(const Person& person, int level);

std::int64_t LevelOf(const Json& publicData);
