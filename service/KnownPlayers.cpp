/*
 * Makes player profiles from a database row or from a Person, and reads the level from a profile's
 * public data. There, progress counts from 0 while levels count from 1, so ProfileOfPerson and
 * LevelOf must shift by the same one.
 */
#include "KnownPlayers.h"

#include "foundation/records/json_serializer.h"

std::optional<ProfileDTO> FindPlayerProfile(Database& data, const std::string& profileId) {
    const auto rows =
        data.Query("SELECT id, name, avatar, country, data FROM profiles WHERE id = ?", profileId);
    if (rows.empty()) return {};
    const Row& row = rows[0];
    // A damaged avatar or data column gives an empty default, so the player is still found.
    return ProfileDTO{
        .Id = row[0].Text(),
        .UserName = row[1].Text(),
        .Country = row[3].Text(),
        .PublicData = JsonSerializer::Decode<Json>(row[4].Text()).value_or(Json()),
        .Avatar = JsonSerializer::Decode<AvatarDTO>(row[2].Text()).value_or(AvatarDTO())};
}

ProfileDTO ProfileOfPerson(const Person& person, int level) {
    // Level 5 is written as progress 4, which LevelOf turns back into 5.
    const Json progress = Json::Table({{"progress", level - 1}});
    return {
        .Id = person.id,
        .UserName = person.name,
        .Country = person.country,
        .PublicData = Json::Table({{"userProgression", progress}}),
        .Avatar = AvatarDTO{.Type = "game", .Value = person.avatar, .Features = Json::Table({})}};
}

std::int64_t LevelOf(const Json& publicData) {
    const Json* const progression = publicData.Find("userProgression");
    const Json* const progress = progression ? progression->Find("progress") : nullptr;
    // Without any progress, a player is at level 1.
    return progress ? progress->Integer() + 1 : 1;
}
