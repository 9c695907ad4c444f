// How much easier a level gets for players who struggle, depending on their attempts and on how far
// they're behind in the current one.
#pragma once
#include "foundation/values/curve.h"

#include <climits>
#include <expected>
#include <memory>
#include <string>

// Consumers see both kinds of data through this interface and needn't know whether the values come
// from curves or from the version that adjusts nothing.
struct IDynamicDifficultyAdjustmentDataSet {
    virtual ~IDynamicDifficultyAdjustmentDataSet() = default;
    virtual bool Enabled() const = 0;
    virtual const std::string& Id() const = 0;
    virtual std::string ConvertToJson() const = 0;
    virtual int StartAfterAttempt() const = 0;

    // For both, place is from 0 to 1.
    virtual float GetWeightMultiplierAddition(float place) const = 0;
    virtual float GetNormalizedChanceForAllowingAPieceToSpawnInFormation(float place) const = 0;
};

struct IAttemptsSpawnData : IDynamicDifficultyAdjustmentDataSet {
    virtual int CapAtAttempt() const = 0;
};

// Adds no functions, but as a type of its own it keeps attempts data from being passed where goal
// distance data is expected.
struct IGoalDistanceSpawnData : IDynamicDifficultyAdjustmentDataSet {};

// What both kinds have in common.
template <class Interface> class SpawnDataBase : public Interface {
public:
    bool Enabled() const override { return true; }
    const std::string& Id() const override { return id; }
    int StartAfterAttempt() const override { return startAfterAttempt; }

    // The curve's value is returned as it is, so it may be negative or above 1, unlike the chance
    // below.
    float GetWeightMultiplierAddition(float place) const override {
        return weightMultiplierCurve(place);
    }

    float GetNormalizedChanceForAllowingAPieceToSpawnInFormation(float place) const override {
        const float chance = allowSpawningPieceIntoFormationCurve(place);
        // Curves can overshoot, so the result is held between 0 and 1: -0.2 becomes 0, 1.4 becomes
        // 1, and 0.3 stays.
        return chance < 0 ? 0 : chance > 1 ? 1 : chance;
    }

    // Public, because the reading code fills these in from outside the class.
    std::string id;
    int startAfterAttempt = 0;
    Curve weightMultiplierCurve, allowSpawningPieceIntoFormationCurve;
};

struct AttemptsSpawnData final : SpawnDataBase<IAttemptsSpawnData> {
    int CapAtAttempt() const override { return capAtAttempt; }
    std::string ConvertToJson() const override;
    // Gives the caller ownership of a new object, or an error text if the JSON can't be decoded.
    static std::expected<std::unique_ptr<AttemptsSpawnData>, std::string> Read(
        std::string_view json);

    int capAtAttempt = 0;
};

struct GoalDistanceSpawnData final : SpawnDataBase<IGoalDistanceSpawnData> {
    std::string ConvertToJson() const override;
    static std::expected<std::unique_ptr<GoalDistanceSpawnData>, std::string> Read(
        std::string_view json);
};

// Adjusts nothing.
struct MockedSpawnData final : IAttemptsSpawnData, IGoalDistanceSpawnData {
    // Each override here serves both interfaces at once. The common base is inherited twice, so a
    // pointer to it has to be converted through one of the two.
    bool Enabled() const override { return false; }

    const std::string& Id() const override {
        // Static, so that the returned reference stays valid after the call.
        static const std::string none = "NONE";
        return none;
    }

    std::string ConvertToJson() const override { return ""; }
    // No int is greater than INT_MAX, so a check for more attempts than this never passes.
    int StartAfterAttempt() const override { return INT_MAX; }
    int CapAtAttempt() const override { return INT_MAX; }
    float GetWeightMultiplierAddition(float) const override { return 0; }
    float GetNormalizedChanceForAllowingAPieceToSpawnInFormation(float) const override { return 0; }
};
