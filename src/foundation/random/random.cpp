/*
 * Draws numbers by subtracting entries of a table of 55 values and storing each result back in the
 * table. A SeededRandom has its own table, so its sequence depends on its seed and the calls made
 * to it. VellumRandom objects share one source, seeded by the system on first use, which SeedAll
 * restarts for all of them.
 */
#include "random.h"

#include <algorithm>
#include <cstdlib>
#include <random>
#include <stdexcept>
#include <string>

namespace {
constexpr std::int32_t most = 0x7fffffff;

// a - b, or that plus "most" if it's negative.
std::uint32_t SubtractWrapped(std::uint32_t a, std::uint32_t b) {
    // Unsigned, because signed overflow is undefined. For 3 - 5 the difference reads as -2, and
    // adding "most" gives 2147483645.
    const std::uint32_t difference = a - b;
    return std::int32_t(difference) < 0 ? difference + most : difference;
}

SeededRandom& SharedSource() {
    static SeededRandom source{int(std::random_device{}())};
    return source;
}
}  // namespace

void SeededRandom::Seed(int seed) {
    // The lowest int has no positive counterpart, so it's replaced. Seeds 5 and -5 give the same
    // sequence.
    const std::int32_t size = seed == -most - 1 ? most : std::abs(seed);
    std::uint32_t last = 161803398 - size, value = 1;
    table_[55] = last;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so the places 21, 42, 8 and so on reach each of 1 to 54 once.
        // Place 55 is filled above, and 0 stays unused.
        std::uint32_t& place = table_[21 * i % 55];
        place = value;
        value = SubtractWrapped(last, value);
        last = place;
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i)
            table_[i] = SubtractWrapped(table_[i], table_[1 + (i + 30) % 55]);
    next_ = 0;
    // The second index runs 21 places ahead of the first: the first draw uses places 1 and 22.
    // Both must advance together.
    nextOther_ = 21;
}

std::int32_t SeededRandom::Draw() {
    if (++next_ == 56) next_ = 1;
    if (++nextOther_ == 56) nextOther_ = 1;
    std::int32_t drawn = std::int32_t(table_[next_] - table_[nextOther_]);
    // Keeps the result below "most", so that NextDouble stays below 1.
    if (drawn == most) --drawn;
    if (drawn < 0) drawn += most;
    table_[next_] = drawn;
    return drawn;
}

double SeededRandom::NextDouble() { return Draw() * (1.0 / most); }

int SeededRandom::Range(int minValue, int maxValue) {
    if (minValue > maxValue)
        throw std::invalid_argument("minValue (" + std::to_string(minValue) +
                                    ") must not be above maxValue (" + std::to_string(maxValue) +
                                    ")");
    const std::int64_t span = std::int64_t(maxValue) - minValue;
    // The sample is below 1, so maxValue is left out: 10 to 20 with 0.75 gives 17. Equal bounds
    // return minValue but still use up a draw.
    if (span <= most) return minValue + int(NextDouble() * double(span));
    // One draw has too few different values for such a large range.
    std::int64_t draw = Draw();
    // A second draw picks the sign. The sum below then runs from 0 to 2 * most - 2, which keeps
    // the sample below 1.
    if (Draw() % 2 == 0) draw = -draw;
    const double sample = double(draw + most - 1) / (2.0 * most - 1);
    return int(minValue + std::int64_t(sample * double(span)));
}

float SeededRandom::RangeFloat(float minValue, float maxValue) {
    // Drawn before the bounds are compared, so an empty range moves the sequence on as well.
    const float sample = GetNextFloat();
    return minValue < maxValue ? minValue + (maxValue - minValue) * sample : minValue;
}

std::unique_ptr<IRandom> SeededRandomFactory::MakeRandom(int seed) const {
    return std::make_unique<SeededRandom>(seed);
}

void VellumRandom::SeedAll(int seed) { SharedSource().Seed(seed); }

float VellumRandom::GetNextFloat() { return SharedSource().GetNextFloat(); }

int VellumRandom::Range(int minValue, int maxValue) {
    // Reversed bounds give minValue here, where SeededRandom would throw.
    return SharedSource().Range(minValue, std::max(minValue, maxValue));
}

float VellumRandom::RangeFloat(float minValue, float maxValue) {
    return minValue + (maxValue - minValue) * GetNextFloat();
}

std::unique_ptr<IRandom> VellumRandomFactory::MakeRandom(int seed) const {
    // A seed of its own is impossible, since every VellumRandom draws from the shared source.
    if (seed != 0) throw std::invalid_argument("VellumRandom does not support seeds");
    return std::make_unique<VellumRandom>();
}
