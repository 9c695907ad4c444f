/*
 * Decides how many players survive a win. If the run uses the precalculated list, the result is an
 * absolute number from it; otherwise, or if the list fails, it's a survival rate drawn from the
 * range for the current progress. The optional second draw wraps the plain calculator behind the
 * same interface, so the algorithm needn't know which one it has.
 */
#include "FloorIsLavaDropRates.h"

#include "foundation/random/random.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "social/challenges/elimination/EliminationAlgorithms.h"

void FloorIsLavaSurvivalRange::Members(MemberList& m) {
    m("f", From);
    m("t", To);
}

void FloorIsLavaCustomSettings::Members(MemberList& m) {
    m("fsr", FallbackSurvivalRange);
    m("psr", ProgressSurvivalRanges);
}

static std::optional<FloorIsLavaSurvivalRange> RangeAt(int progress,
                                                       const BattleRoyaleMetaData& metaData) {
    const auto* const settings =
        dynamic_cast<const FloorIsLavaCustomSettings*>(metaData.CustomSettings.get());
    // Also covers a run without custom settings, since a dynamic_cast of null gives null.
    if (!settings) return {};
    const auto& ranges = settings->ProgressSurvivalRanges;
    // Progress counts from 0: with three ranges, 0 to 2 pick their own and 3 gets the fallback,
    // which may be empty too.
    return std::size_t(progress) < ranges.size() ? ranges[std::size_t(progress)]
                                                 : settings->FallbackSurvivalRange;
}

ProgressionData FloorIsLavaDropRateCalculator::GetSurvivalRate() {
    const int progress = progression_.Progress();
    const auto range = RangeAt(progress, featureData_.GetMetaData());
    if (!range || range->To < range->From) {
        errorReporter_.Report(activator_.FeatureInstanceId(),
                              Format("No range for step {0}", progress));
        // A rate of 1 keeps everybody, so the sprint can go on.
        return {.SurvivalRate = 1};
    }
    // A range of 60 to 80 draws 60 to 79, so the rate is 0.6 to 0.79. The cast comes before the
    // division, as whole numbers would give 0.
    return {.SurvivalRate = float(VellumRandom().Range(range->From, range->To)) / 100};
}

ProgressionData FloorIsLavaDropRateCalculatorWithReRoll::GetSurvivalRate() {
    constexpr int RE_ROLL_IF_LESS_THAN = 5;
    const ProgressionData first = calculator_.GetSurvivalRate();
    const int left =
        CalculateSurvivingPlayers(progression_.NumberOfPlayersInCurrentRun(), first.SurvivalRate);
    // The number includes the player. With 6 left the first rate stays; with 5 it's drawn again,
    // and the second result may be lower still.
    return left > RE_ROLL_IF_LESS_THAN ? first : calculator_.GetSurvivalRate();
}

ProgressionData FloorIsLavaEliminationAlgorithm::GetProgressionData() const {
    if (!featureData_.GetMetaData().UsePrecalculatedAlgorithm) return dropRates_.GetSurvivalRate();
    // Expects the number of wins before this level, so ask before the win is added to the
    // progress.
    const auto left = listAlgorithm_.GetPlayerAmountAtProgress(progression_.Progress());
    if (left) return {.Method = SurvivalCalculationMethod::Absolute, .RemainingPlayers = *left};
    LogMissingList(left.error());
    return dropRates_.GetSurvivalRate();
}

void FloorIsLavaEliminationAlgorithm::LogMissingList(const std::string& why) const {
    // The event takes a pointer to an exception, so this one has to exist until the event has been
    // logged.
    const std::runtime_error error(why);
    analytics_.LogEvent(ClientErrorEvent(
        Format("FloorIsLavaEliminationAlgorithm failed to get remainingPlayers. Progress: {0}. "
               "ProgressionState: {1}. CurrentAttempt: {2}. NumberOfPlayersInCurrentRun: {3}. "
               "Error: {4}",
               progression_.Progress(), NameOfChoice(progression_.ProgressionState()),
               progression_.CurrentAttempt(), progression_.NumberOfPlayersInCurrentRun(), why),
        CallStack(), &error));
}
