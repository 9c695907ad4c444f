// Made-up players: rivals, members of teams and others. These functions compute who a person is and
// when they play from the person's seed, and store nothing.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct Person {
    std::uint32_t seed = 0;
    std::string id, name;
    std::string avatar;   // the id of an avatar that ships
    std::string country;  // such as "GB"
    int level = 1;        // when a player first meets them
};

// A seed always gives the same person. Consecutive seeds have different names, so use them for
// groups.
Person PersonAt(std::uint32_t seed);

// Returns the first face that suits the person's name and isn't taken, or else the person's own.
std::string OtherFace(const Person& person, const std::vector<std::string>& taken);

// When a person plays, in seconds since 1970. FindPlayTime takes a day, counted since 1970, and
// returns nothing if they win no level on it.
struct PlayTime {
    std::int64_t begins, ends;
};
std::optional<PlayTime> FindPlayTime(const Person& person, std::int64_t day);

// How many levels a person wins between two moments, in seconds since 1970. This never falls as
// time goes on, and the parts of a span add up to the whole. To get a person's current level, add
// the levels won since a player first met them to Person::level. Members of teams may have started
// at a higher level.
int CountWonLevels(const Person& person, std::int64_t from, std::int64_t until);
