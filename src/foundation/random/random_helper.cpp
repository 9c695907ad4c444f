#include "random_helper.h"

#include "foundation/log/log.h"
#include "foundation/text/strings.h"
#include "random.h"

#include <climits>
#include <cstdlib>

namespace {
constexpr LogCategory randomLog{"Foundation"};

struct Pools {
    SeededRandom random{VellumRandom().Range(0, INT_MAX)};  // repeatable if VellumRandom is seeded
    std::vector<std::string> names, portraits;
};

Pools& pools() {
    static Pools all;
    return all;
}

std::string Pick(const std::vector<std::string>& pool, int seed, std::string_view what) {
    if (pool.empty()) {
        Log::Warning(randomLog, "A list of {0} hasn't been provided to the RandomHelper", what);
        return {};
    }
    if (seed == -1) seed = pools().random.Range(0, 1000);
    return pool[std::size_t(std::abs(seed % int(pool.size())))];
}
}  // namespace

void RandomHelper::MainSeed(int seed) { pools().random.Seed(seed); }

void RandomHelper::NamePool(std::string_view names) {
    pools().names.clear();
    for (const std::string_view line : Split(Trim(names), '\n'))
        pools().names.emplace_back(line.substr(0, line.find(' ')));
}

void RandomHelper::PortraitList(std::vector<std::string> pictures) {
    pools().portraits = std::move(pictures);
}

std::string RandomHelper::RandomString(int minLength, int maxLength,
                                       std::string_view characterPool) {
    std::string text(std::size_t(RandomInteger(minLength, maxLength)), ' ');
    for (char& c : text) c = characterPool.at(RandomInteger(0, int(characterPool.size())));
    return text;
}

std::string RandomHelper::RandomName(int seed) { return Pick(pools().names, seed, "names"); }

std::string RandomHelper::RandomPortrait(int seed) {
    return Pick(pools().portraits, seed, "portraits");
}

int RandomHelper::RandomInteger(int min, int max) { return pools().random.Range(min, max); }

std::vector<int> RandomHelper::RandomIntegerList(int count, int min, int max) {
    std::vector<int> list;
    while (count-- > 0) list.push_back(RandomInteger(min, max));
    return list;
}

float RandomHelper::RandomFloat() { return pools().random.GetNextFloat(); }
