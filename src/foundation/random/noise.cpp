/*
 * Hashes a position and a seed into 32 bits, then scales the result to the range asked for.
 * NoiseRNG merely counts positions, so equal seeds and equal numbers of calls give equal values.
 */
#include "noise.h"

#include <algorithm>
#include <cmath>

// Relies on unsigned arithmetic wrapping at 32 bits. Changing a constant changes the sequence of
// every seed.
std::uint32_t NoiseRNGMath::Value(std::uint32_t position, std::uint32_t seed) {
    std::uint32_t mixed = position * 0xB529711D + seed;
    mixed ^= mixed >> 8;
    mixed += 0x5BC2D348;
    mixed ^= mixed << 8;
    mixed *= 0x1B56C4F5;
    return mixed ^ mixed >> 8;
}

// The divisor is the largest 32-bit value, so the result can be exactly 1.
double NoiseRNGMath::GetDoubleFromUint(std::uint32_t value) { return value / 4294967295.0; }

int NoiseRNGMath::GetIntInRangeFromUint(std::uint32_t value, int minInclusive, int maxExclusive) {
    const double span = double(maxExclusive) - minInclusive;
    // Rounding up and taking 1 off keeps maxExclusive out even at 1. For 0 to 3, a fraction of 0.5
    // gives 1.5, then 2, then 1; a fraction of 1 gives 2. A fraction of 0 would give -1, hence the
    // max below.
    const double above = std::ceil(minInclusive + GetDoubleFromUint(value) * span);
    return int(std::max(above - 1, double(minInclusive)));
}

float NoiseRNGMath::GetFloatInRangeFromUint(std::uint32_t value, float minInclusive,
                                            float maxInclusive) {
    return minInclusive + (maxInclusive - minInclusive) * float(GetDoubleFromUint(value));
}

float NoiseRNG::GetNextFloat() { return float(NoiseRNGMath::GetDoubleFromUint(GetNextValue())); }

int NoiseRNG::Range(int minInclusive, int maxExclusive) {
    const std::uint32_t value = GetNextValue();
    if (maxExclusive <= minInclusive) return minInclusive;
    return NoiseRNGMath::GetIntInRangeFromUint(value, minInclusive, maxExclusive);
}

float NoiseRNG::RangeFloat(float minInclusive, float maxInclusive) {
    const std::uint32_t value = GetNextValue();
    if (maxInclusive <= minInclusive) return minInclusive;
    return NoiseRNGMath::GetFloatInRangeFromUint(value, minInclusive, maxInclusive);
}

std::unique_ptr<IRandom> NoiseRNGFactory::MakeRandom(int seed) const {
    return std::make_unique<NoiseRNG>(seed);
}
