// How much of the field a won level leaves: a rate from a range of each step, or what the list says
// that was made when the sprint began.
#pragma once
#include "liveops/features/RunFaults.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"

struct FloorIsLavaSurvivalRange {
    int From = 0, To = 0;  // percent; below the second one, unless both are the same
    void Members(MemberList& m);
};

struct FloorIsLavaCustomSettings : BattleRoyaleCustomSettings {
    std::optional<FloorIsLavaSurvivalRange> FallbackSurvivalRange;  // for all steps without one
    std::vector<FloorIsLavaSurvivalRange> ProgressSurvivalRanges;

    void Members(MemberList& m) override;
};

struct IFloorIsLavaDropRateCalculator {
    virtual ~IFloorIsLavaDropRateCalculator() = default;
    virtual ProgressionData GetSurvivalRate() = 0;
};

// Where a run has no usable range, nobody drops out.
class FloorIsLavaDropRateCalculator : public IFloorIsLavaDropRateCalculator {
public:
    FloorIsLavaDropRateCalculator(const IBattleRoyaleProgression& progression,
                                  const IBattleRoyaleFeatureDataRetriever& featureData,
                                  const IBattleRoyaleActivator& activator, IAnalytics& analytics)
        : progression_(progression),
          featureData_(featureData),
          activator_(activator),
          faults_(analytics, "No drop rate setup configured for FloorIsLava") {}
    ProgressionData GetSurvivalRate() override;

private:
    const IBattleRoyaleProgression& progression_;
    const IBattleRoyaleFeatureDataRetriever& featureData_;
    const IBattleRoyaleActivator& activator_;
    RunFaults faults_;
};

// Draws once more where hardly anybody would be left, and takes whatever comes then.
class FloorIsLavaDropRateCalculatorWithReRoll : public IFloorIsLavaDropRateCalculator {
public:
    FloorIsLavaDropRateCalculatorWithReRoll(IFloorIsLavaDropRateCalculator& calculator,
                                            const IBattleRoyaleProgression& progression)
        : calculator_(calculator), progression_(progression) {}
    ProgressionData GetSurvivalRate() override;

private:
    IFloorIsLavaDropRateCalculator& calculator_;
    const IBattleRoyaleProgression& progression_;
};

// What a level that is just won leaves.
class FloorIsLavaEliminationAlgorithm {
public:
    FloorIsLavaEliminationAlgorithm(const IBattleRoyaleProgression& progression,
                                    const IBattleRoyaleFeatureDataRetriever& featureData,
                                    const IBattleRoyaleEliminationAlgorithm& listed,
                                    IFloorIsLavaDropRateCalculator& rates, IAnalytics& analytics)
        : progression_(progression),
          featureData_(featureData),
          listed_(listed),
          rates_(rates),
          analytics_(analytics) {}
    ProgressionData GetProgressionData() const;

private:
    void TellOfMissingList(const std::string& why) const;

    const IBattleRoyaleProgression& progression_;
    const IBattleRoyaleFeatureDataRetriever& featureData_;
    const IBattleRoyaleEliminationAlgorithm& listed_;
    IFloorIsLavaDropRateCalculator& rates_;
    IAnalytics& analytics_;
};
