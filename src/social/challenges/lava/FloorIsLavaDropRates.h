// Works out how many players are left after a win: at a random rate from the range for that level,
// or as in the list that was made when the sprint started.
#pragma once
#include "liveops/features/RunErrorReporter.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"

struct FloorIsLavaSurvivalRange {
    int From = 0, To = 0;  // percent; To is exclusive, unless both are equal
    void Members(MemberList& m);
};

struct FloorIsLavaCustomSettings : BattleRoyaleCustomSettings {
    // For levels without a range in ProgressSurvivalRanges.
    std::optional<FloorIsLavaSurvivalRange> FallbackSurvivalRange;
    std::vector<FloorIsLavaSurvivalRange> ProgressSurvivalRanges;

    void Members(MemberList& m) override;
};

struct IFloorIsLavaDropRateCalculator {
    virtual ~IFloorIsLavaDropRateCalculator() = default;
    virtual ProgressionData GetSurvivalRate() = 0;
};

// If a run has no usable range for a level, nobody drops out.
class FloorIsLavaDropRateCalculator : public IFloorIsLavaDropRateCalculator {
public:
    FloorIsLavaDropRateCalculator(const IBattleRoyaleProgression& progression,
                                  const IBattleRoyaleFeatureDataRetriever& featureData,
                                  const IBattleRoyaleActivator& activator, IAnalytics& analytics)
        : progression_(progression),
          featureData_(featureData),
          activator_(activator),
          errorReporter_(analytics, "No drop rate setup configured for FloorIsLava") {}
    ProgressionData GetSurvivalRate() override;

private:
    const IBattleRoyaleProgression& progression_;
    const IBattleRoyaleFeatureDataRetriever& featureData_;
    const IBattleRoyaleActivator& activator_;
    RunErrorReporter errorReporter_;
};

// If hardly anybody would be left, draws a second time and keeps that result, whatever it is.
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

// Works out how many players are left after the level that was just won.
class FloorIsLavaEliminationAlgorithm {
public:
    FloorIsLavaEliminationAlgorithm(const IBattleRoyaleProgression& progression,
                                    const IBattleRoyaleFeatureDataRetriever& featureData,
                                    const IBattleRoyaleEliminationAlgorithm& listed,
                                    IFloorIsLavaDropRateCalculator& rates, IAnalytics& analytics)
        : progression_(progression),
          featureData_(featureData),
          listAlgorithm_(listed),
          dropRates_(rates),
          analytics_(analytics) {}
    ProgressionData GetProgressionData() const;

private:
    void LogMissingList(const std::string& why) const;

    const IBattleRoyaleProgression& progression_;
    const IBattleRoyaleFeatureDataRetriever& featureData_;
    const IBattleRoyaleEliminationAlgorithm& listAlgorithm_;
    IFloorIsLavaDropRateCalculator& dropRates_;
    IAnalytics& analytics_;
};
