// The events of an attempt: its start, each continue, and its end. To compare the groups of an A/B
// test, the service counts levelCompleted and levelFailed by name (service/subjects/Tests.cpp).
#pragma once
#include "LevelEventBase.h"

enum class LevelDifficulty;
struct IDynamicDifficultyAdjustmentDataIds;
struct IStatsTrackingSystem;

struct LevelStartedEvent : LevelEventBase {
    using LevelEventBase::LevelEventBase;
    EventInfo Info() const override { return {.name = "levelStarted", .category = "LevelPlaying"}; }
};

struct LevelEndStateEventBase : LevelEventBase {
    LevelEndStateEventBase() = default;
    // `goalDistance` is 100 if the goals are as far away as at the start, and 0 if they're reached.
    LevelEndStateEventBase(const LevelEventSources& sources,
                           const IDynamicDifficultyAdjustmentDataIds& ddaIds, int goalDistance);

    RequiredParam<int> MovesLeft, MovesUsed;
    RequiredParam<std::string> LevelGoalsLeft;
    RequiredParam<int> LevelSecondsPlayed;
    RequiredParam<int> BoostersAddedFromWatchingAds, PreGameBoostersUsed, InGameBoostersUsed;
    RequiredParam<int> ContinuesUsed, ContinuesFromAds;
    RequiredParam<int> MovesAddedByContinue, MovesAddedFromWatchingAds;
    RequiredParam<int> LevelGoalPiecesCollected;
    OptionalParam<std::string> DynamicDifficultyAdjustmentExposure;
    OptionalParam<std::string> LevelRecording;
    RequiredParam<int> GoalDistance;
    // Tables of ids and counts.
    OptionalParam<std::string> InGameBoosterUses, PowerPiecesCreated, PiecesCollected, ComboUses;

    void Members(MemberList& m) override;

    void SetStats(const IStatsTrackingSystem& statsTrackingSystem);
    void SetDynamicDifficultyAdjustmentExposure(LevelDifficulty difficulty,
                                                const IDynamicDifficultyAdjustmentDataIds& ddaIds);
};

struct LevelContinuedEvent : LevelEndStateEventBase {
    using LevelEndStateEventBase::LevelEndStateEventBase;
    EventInfo Info() const override {
        return {.name = "levelContinued", .category = "LevelPlaying"};
    }
};

struct LevelCompletedEvent : LevelEndStateEventBase {
    LevelCompletedEvent() = default;
    LevelCompletedEvent(const LevelEventSources& sources,
                        const IDynamicDifficultyAdjustmentDataIds& ddaIds)
        : LevelEndStateEventBase(sources, ddaIds, 0) {}
    EventInfo Info() const override {
        return {.name = "levelCompleted", .category = "LevelPlaying"};
    }
};

struct LevelFailedEvent : LevelEndStateEventBase {
    using LevelEndStateEventBase::LevelEndStateEventBase;
    EventInfo Info() const override { return {.name = "levelFailed", .category = "LevelPlaying"}; }
};

struct LevelAbandonedEvent : LevelEndStateEventBase {
    using LevelEndStateEventBase::LevelEndStateEventBase;
    EventInfo Info() const override {
        return {.name = "levelAbandoned", .category = "LevelPlaying"};
    }
};
