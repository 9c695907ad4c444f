// The people of the town who aren't there: rivals, members of teams, whoever else is met. All about
// them follows from their number and the time, so nothing is stored and nothing runs.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct Person {
    std::uint32_t seed = 0;
    std::string id, name;
    std::string avatar;   // one of those that ship
    std::string country;  // as in "GB"
    int level = 1;        // where they stand when somebody first meets them
};

// The same one for ever. Neighbours by number have different names, so a team takes a row of them.
Person PersonAt(std::uint32_t seed);

// Another face that goes with the person's name: the first that is none of these.
std::string OtherFace(const Person& person, const std::vector<std::string>& taken);

// When they sit down to play on a day since 1970, in seconds. None on days without a level.
struct Sitting {
    std::int64_t begins, ends;
};
std::optional<Sitting> SittingOn(const Person& person, std::int64_t day);

// How many levels they win between two moments, in seconds since 1970. It never shrinks as time
// goes on, and is the same for a span as for its parts. Who shows their level adds what they have
// won since they were met.
int WonLevels(const Person& person, std::int64_t from, std::int64_t until);
