// Random numbers: from a seed, or from the source that the whole program shares.
#pragma once
#include <cstdint>
#include <memory>

struct IRandom {
    virtual ~IRandom() = default;
    virtual float GetNextFloat() = 0;                   // from 0 to 1
    virtual int Range(int minValue, int maxValue) = 0;  // below maxValue
    virtual float RangeFloat(float minValue, float maxValue) = 0;
};

struct IRandomFactory {
    virtual ~IRandomFactory() = default;
    virtual std::unique_ptr<IRandom> MakeRandom(int seed) const = 0;
};

// The same seed must always give the same numbers: replays of levels rely on it. Each call draws a
// number, even if there is nothing to choose.
class SeededRandom final : public IRandom {
public:
    explicit SeededRandom(int seed) { Seed(seed); }
    void Seed(int seed);

    float GetNextFloat() override { return float(NextDouble()); }
    int Range(int minValue, int maxValue) override;
    float RangeFloat(float minValue, float maxValue) override;
    double NextDouble();  // from 0 to below 1

private:
    std::int32_t Draw();

    std::uint32_t table_[56];  // the first is never used
    int next_, nextOther_;
};

struct SeededRandomFactory : IRandomFactory {
    std::unique_ptr<IRandom> MakeRandom(int seed) const override;
};

// The shared source. Every run is different, unless the program is given a seed.
class VellumRandom final : public IRandom {
public:
    static void SeedAll(int seed);

    float GetNextFloat() override;
    int Range(int minValue, int maxValue) override;  // minValue if the range is empty
    float RangeFloat(float minValue, float maxValue) override;
};

struct VellumRandomFactory : IRandomFactory {
    std::unique_ptr<IRandom> MakeRandom(int seed) const override;  // throws unless the seed is 0
};
