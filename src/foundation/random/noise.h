// Random numbers that can each be computed from a seed and a position, without the ones before.
#pragma once
#include "random.h"

namespace NoiseRNGMath {
std::uint32_t Value(std::uint32_t position, std::uint32_t seed);
double GetDoubleFromUint(std::uint32_t value);  // from 0 to 1
int GetIntInRangeFromUint(std::uint32_t value, int minInclusive, int maxExclusive);
float GetFloatInRangeFromUint(std::uint32_t value, float minInclusive, float maxInclusive);
}  // namespace NoiseRNGMath

// Each call moves on by one position, even if there is nothing to choose.
class NoiseRNG final : public IRandom {
public:
    explicit NoiseRNG(int seed = 0) : seed_(std::uint32_t(seed)) {}

    std::uint32_t GetNextValue() { return NoiseRNGMath::Value(++position_, seed_); }
    float GetNextFloat() override;
    int Range(int minInclusive, int maxExclusive) override;
    float RangeFloat(float minInclusive, float maxInclusive) override;

private:
    std::uint32_t seed_;
    std::uint32_t position_ = 0;
};

struct NoiseRNGFactory : IRandomFactory {
    std::unique_ptr<IRandom> MakeRandom(int seed) const override;
};
