// Random texts, numbers, names and portraits, from a source of their own.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace RandomHelper {
inline constexpr std::string_view defaultCharacterPool =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz1234567890";

void MainSeed(int seed);
void NamePool(std::string_view names);  // one per line, up to the first space
void PortraitList(std::vector<std::string> pictures);

std::string RandomString(int minLength, int maxLength,  // shorter than maxLength
                         std::string_view characterPool = defaultCharacterPool);

// The same seed gives the same result; -1 picks at random.
std::string RandomName(int seed);
std::string RandomPortrait(int seed);

int RandomInteger(int min, int max);  // below max
std::vector<int> RandomIntegerList(int count, int min, int max);
float RandomFloat();
}  // namespace RandomHelper
