// What levels and their views need to know about the Golden Thimble.
#pragma once
#include "ILumoraEocTournamentState.h"
#include "LumoraEocTournamentActivation.h"
#include "foundation/fibers/fiber.h"
#include "social/tournaments/attempts/IAttemptsTournamentProgression.h"

struct ILevelInfoFetcher;

namespace tournaments {
// Decides which levels never count.
struct ILumoraEocContextBlockers {
    virtual ~ILumoraEocContextBlockers() = default;
    virtual bool IsContextBlocking(const LevelPlayingContext& context) const = 0;
};

struct EocContextBlockers : ILumoraEocContextBlockers {
    bool IsContextBlocking(const LevelPlayingContext& context) const override;
};

// Levels after the end of the story count. If a new chapter arrives during a run, its levels count
// too. They are recognised by their secondary context, which is the tournament's play flow.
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
        : activation_(activation), contextChecker_(contextChecker), watch_(WatchForEnd()) {}

    // False if the run is over, even if it stays until its prizes are paid.
    bool IsFeatureActive() const override { return activation_.TournamentIsInProgress(); }
    std::string TournamentFlowIdentifier() const override;
    bool IsRunningDuringContext(const LevelPlayingContext& context) const override {
        return contextChecker_.ShouldRunForContext(context);
    }
    void InvokeTournamentStateChange();

private:
    Routine WatchForEnd();  // raises TournamentStateChanged when IsFeatureActive changes

    const LumoraEocTournamentActivation& activation_;
    const IAttemptsTournamentContextChecker& contextChecker_;
    bool wasActive_ = false;
    Fiber watch_;
};

// Any difficulty except "Normal" and "Hard" counts as very hard.
struct LumoraEocContextToDifficulty {
    static LevelDifficulty GetDifficultyFromContext(const LevelPlayingContext& context);
};

struct ILumoraEocVisualTournamentState {
    virtual ~ILumoraEocVisualTournamentState() = default;
    virtual int TiersCount() const = 0;
    virtual int CurrentAttempts() = 0;  // lost tries at this level
    virtual int LastAttemptsVisualized() const = 0;
    virtual void SetLastAttemptsVisualized(int value) = 0;
    virtual int GetPointsGivenForAttempt(LevelDifficulty difficulty, int attempt) const = 0;
};

class LumoraEocVisualTournamentState : public ILumoraEocVisualTournamentState {
public:
    explicit LumoraEocVisualTournamentState(IAttemptsTournamentProgression& progression)
        : progression_(progression),
          lastAttemptsVisualized_(progression.DeferredVisualData().AttemptsForLastLevel) {}
    // EOCLevelAttemptsWidget.json needs this many tiers. If "PointsForAttempt" in the configuration
    // has more rows, the widget doesn't show that the points drop further.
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
