/*
 * Fills the parameters of events that describe how an attempt ended. The base constructor runs
 * first and sets what other level events have too; this one then adds moves, goals, boosters and
 * continues from the play state and the metrics in the session's data. Goals and tables of
 * statistics are written as JSON text. The goal distance isn't worked out here but passed in by
 * the caller.
 */
#include "LevelEvents.h"

#include "ILevelMetricsReader.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "board/systems/IStatsTrackingSystem.h"
#include "foundation/records/json_serializer.h"
#include "level/next/ILevelInfo.h"
#include "level/session/AttemptTimeClock.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

void LevelEndStateEventBase::Members(MemberList& m) {
    m("MovesLeft", MovesLeft);
    m("MovesUsed", MovesUsed);
    m("LevelGoalsLeft", LevelGoalsLeft);
    m("LevelSecondsPlayed", LevelSecondsPlayed);
    m("BoostersAddedFromWatchingAds", BoostersAddedFromWatchingAds);
    m("PreGameBoostersUsed", PreGameBoostersUsed);
    m("InGameBoostersUsed", InGameBoostersUsed);
    m("ContinuesUsed", ContinuesUsed);
    m("ContinuesFromAds", ContinuesFromAds);
    m("MovesAddedByContinue", MovesAddedByContinue);
    m("MovesAddedFromWatchingAds", MovesAddedFromWatchingAds);
    m("LevelGoalPiecesCollected", LevelGoalPiecesCollected);
    m("DynamicDifficultyAdjustmentExposure", DynamicDifficultyAdjustmentExposure);
    // The constructor leaves this unset. For a lost level, LevelEndStateEventReplayDecorator may
    // add it later.
    m("LevelRecording", LevelRecording);
    m("GoalDistance", GoalDistance);
    m("InGameBoosterUses", InGameBoosterUses);
    m("PowerPiecesCreated", PowerPiecesCreated);
    m("PiecesCollected", PiecesCollected);
    m("ComboUses", ComboUses);
    // Adds the shared parameters, and through them those of BasicEvent, after the ones above.
    LevelEventBase::Members(m);
}

LevelEndStateEventBase::LevelEndStateEventBase(const LevelEventSources& sources,
                                               const IDynamicDifficultyAdjustmentDataIds& ddaIds,
                                               int goalDistance)
    : LevelEventBase(sources) {
    // The play state, the metrics and the clock are all used without a check, so the session must
    // hold all three.
    const auto& playState = *sources.data.GetCustomData<ILevelPlayStateReader>();
    const auto& metrics = *sources.data.GetCustomData<ILevelMetricsReader>();
    // If the play state has no statistics system, the four tables in SetStats are left unset.
    if (const auto* const stats = playState.StatsTrackingSystem()) SetStats(*stats);
    MovesLeft = playState.MovesLeft();
    MovesUsed = playState.MovesUsed();
    // Encoded in the same way as LevelGoals in the base, so the two can be read with the same
    // code.
    LevelGoalsLeft =
        JsonSerializer::Encode(ConvertGoalDataToJson(metrics.GetGoalsLeft(), sources.gameboard));
    LevelSecondsPlayed = sources.data.GetCustomData<AttemptTimeClock>()->GetSecondsPlayed();
    BoostersAddedFromWatchingAds = metrics.AdBoostersAdded();
    PreGameBoostersUsed = metrics.PreGameBoostersUsed();
    InGameBoostersUsed = metrics.IngameBoostersUsed();
    ContinuesUsed = metrics.Continues();
    ContinuesFromAds = metrics.ContinuesFromAds();
    MovesAddedByContinue = metrics.MovesAddedByContinue();
    MovesAddedFromWatchingAds = metrics.MovesAddedFromWatchingAds();
    LevelGoalPiecesCollected = metrics.GoalPiecesCollected();
    GoalDistance = goalDistance;
    SetDynamicDifficultyAdjustmentExposure(playState.LumoraLevel().Difficulty(), ddaIds);
}

void LevelEndStateEventBase::SetStats(const IStatsTrackingSystem& statsTrackingSystem) {
    // Turns one category into text at once, so statistics that change later don't affect this
    // event.
    const auto table = [&](StatsCategory category) {
        return JsonSerializer::Encode(statsTrackingSystem.GetStatsCategory(category));
    };
    InGameBoosterUses = table(StatsCategory::InGameBoosterUsed);
    PowerPiecesCreated = table(StatsCategory::PowerPieceCreated);
    PiecesCollected = table(StatsCategory::PieceCollected);
    ComboUses = table(StatsCategory::Combos);
}

void LevelEndStateEventBase::SetDynamicDifficultyAdjustmentExposure(
    LevelDifficulty difficulty, const IDynamicDifficultyAdjustmentDataIds& ddaIds) {
    // Joins up to two ids, the one for attempts before the one for goal distance. Ids "a" and "b"
    // give "a,b", and a single id stands without a comma, so its position doesn't tell which of
    // the two it is.
    std::string exposure = ddaIds.TryFindAvailableAttemptsSpawnDataWithId(difficulty).value_or("");
    if (const auto id = ddaIds.TryFindAvailableGoalDistanceSpawnDataWithId(difficulty))
        exposure += (exposure.empty() ? "" : ",") + *id;
    // Set in every case: if neither id was found, the text is empty.
    DynamicDifficultyAdjustmentExposure = exposure;
}
