#include "LumoraEocTournamentState.h"

#include "board/level/LevelBasicData.h"
#include "level/next/ILevelInfoFetcher.h"

namespace tournaments {
using PlayFlowIdentifiers::EocAttemptsTournament;

bool EocContextBlockers::IsContextBlocking(const LevelPlayingContext& context) const {
    return context.IsFlowContextAFullMatch(PlayFlowIdentifiers::VideoMatchLevel);
}

bool LumoraEocTournamentContextChecker::ShouldRunForContext(
    const LevelPlayingContext& levelPlayingContext) const {
    if (blockers_.IsContextBlocking(levelPlayingContext)) return false;
    if (levelPlayingContext.IsFlowContextAFullMatch(EocAttemptsTournament)) return true;
    const auto next = levelInfo_.GetInfoForCurrentAvailableLevel();
    return next && next->SecondaryContext().IsFlowContextAFullMatch(EocAttemptsTournament);
}

// ---------------------------------------------------------------- state
std::string LumoraEocTournamentState::TournamentFlowIdentifier() const {
    return std::string(EocAttemptsTournament);
}

void LumoraEocTournamentState::InvokeTournamentStateChange() {
    wasActive_ = IsFeatureActive();
    TournamentStateChanged.Raise();
}

Routine LumoraEocTournamentState::WatchForEnd() {
    constexpr float secondsBetweenLooks = 0.1f;
    for (;;) {
        co_yield Fiber::Wait(secondsBetweenLooks);
        if (wasActive_ != IsFeatureActive()) InvokeTournamentStateChange();
    }
}

// ---------------------------------------------------------------- in a level
LevelDifficulty LumoraEocContextToDifficulty::GetDifficultyFromContext(
    const LevelPlayingContext& context) {
    return context.IsDifficultyAFullMatch("Normal") ? LevelDifficulty::Normal
           : context.IsDifficultyAFullMatch("Hard") ? LevelDifficulty::Hard
                                                    : LevelDifficulty::VeryHard;
}

// If there are fewer lost tries than were last shown, the player is at a new level.
int LumoraEocVisualTournamentState::CurrentAttempts() {
    const int attempts = progression_.Attempts();
    if (lastAttemptsVisualized_ > attempts) lastAttemptsVisualized_ = 0;
    return attempts;
}
}  // namespace tournaments
