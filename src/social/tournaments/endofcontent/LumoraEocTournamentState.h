// What levels and their screens ask of the Golden Thimble.
#pragma once
#include "ILumoraEocTournamentState.h"
#include "LumoraEocTournamentActivation.h"
#include "foundation/fibers/fiber.h"
#include "social/tournaments/attempts/IAttemptsTournamentProgression.h"

struct ILevelInfoFetcher;

namespace tournaments {
// Levels that never count, whatever comes after them.
struct ILumoraEocContextBlockers {
    virtual ~ILumoraEocContextBlockers() = default;
    virtual bool IsContextBlocking(const LevelPlayingContext& context) const = 0;
};

struct EocContextBlockers : ILumoraEocContextBlockers {
    bool IsContextBlocking(const LevelPlayingContext& context) const override;
};

// Levels behind the last one count, and main levels as long as the next one does: a new chapter may
// come in the middle of a run.
class LumoraEocTournamentContextChecker : public IAttemptsTournamentContextChecker {
public:
    LumoraEocTournamentContextChecker(const ILumoraEocContextBlockers& blockers,
                                      ILevelInfoFetcher& levelInfo)
        : blockers_(blockers), levelInfo_(levelInfo) {}
    bool ShouldRunForContext(const LevelPlayingContext& levelPlayingContext) const override;

private:
    const ILumoraEocContextBlockers& blockers_;
    ILevelInfoFetcher& levelInfo_;
};

class LumoraEocTournamentState : public ILumoraEocTournamentState {
public:
    LumoraEocTournamentState(const LumoraEocTournamentActivation& activation,
                             const IAttemptsTournamentContextChecker& contextChecker)
        : activation_(activation), contextChecker_(contextChecker), watch_(Watch()) {}

    // A run that is over may stay until its prizes are paid.
    bool IsFeatureActive() const override { return activation_.TournamentIsInProgress(); }
    std::string TournamentFlowIdentifier() const override;
    bool IsRunningDuringContext(const LevelPlayingContext& context) const override {
        return contextChecker_.ShouldRunForContext(context);
    }
    void InvokeTournamentStateChange();

private:
    Routine Watch();  // it also ends while nobody does anything

    const LumoraEocTournamentActivation& activation_;
    const IAttemptsTournamentContextChecker& contextChecker_;
    bool wasActive_ = false;
    Fiber watch_;
};

// Whatever isn't normal or hard counts as very hard.
struct LumoraEocContextToDifficulty {
    static LevelDifficulty GetDifficultyFromContext(const LevelPlayingContext& context);
};

struct ILumoraEocVisualTournamentState {
    virtual ~ILumoraEocVisualTournamentState() = default;
    virtual int TiersCount() const = 0;
    virtual int CurrentAttempts() = 0;  // lost ones at this level
    virtual int LastAttemptsVisualized() const = 0;
    virtual void SetLastAttemptsVisualized(int value) = 0;
    virtual int GetPointsGivenForAttempt(LevelDifficulty difficulty, int attempt) const = 0;
};

class LumoraEocVisualTournamentState : public ILumoraEocVisualTournamentState {
public:
    explicit LumoraEocVisualTournamentState(IAttemptsTournamentProgression& progression)
        : progression_(progression),
          lastAttemptsVisualized_(progression.DeferredVisualData().AttemptsForLastLevel) {}
    int TiersCount() const override { return 3; }
    int CurrentAttempts() override;
    int LastAttemptsVisualized() const override { return lastAttemptsVisualized_; }
    void SetLastAttemptsVisualized(int value) override { lastAttemptsVisualized_ = value; }
    int GetPointsGivenForAttempt(LevelDifficulty difficulty, int attempt) const override {
        return progression_.GetPointsForAttempts(difficulty, attempt);
    }

private:
    IAttemptsTournamentProgression& progression_;
    int lastAttemptsVisualized_;
};
}  // namespace tournaments
