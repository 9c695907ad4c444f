// Made-up players: rivals, members of teams and others. Everything about them is computed from
// their seed and the time, so nothing is stored and nothing runs.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct Person {
    std::uint32_t seed = 0;
    std::string id, name;
    std::string avatar;   // id of one that ships
    std::string country;  // as in "GB"
    int level = 1;        // when somebody first meets them
};

// Always the same person for a seed. Consecutive seeds have different names, so use them for
// groups.
Person PersonAt(std::uint32_t seed);

// Another face that suits the person's name: the first that isn't taken.
std::string OtherFace(const Person& person, const std::vector<std::string>& taken);

// When a person plays, in seconds since 1970. SittingOn takes a day since 1970, and returns nothing
// if they win no level on that day.
struct Sitting {
    std::int64_t begins, ends;
};
std::optional<Sitting> SittingOn(const Person& person, std::int64_t day);

// How many levels a person wins between two moments, in seconds since 1970. This never falls as
// time goes on, and the parts of a span add up to the whole. To show a person's level, add what
// they have won since they were met.
int WonLevels(const Person& person, std::int64_t from, std::int64_t until);
