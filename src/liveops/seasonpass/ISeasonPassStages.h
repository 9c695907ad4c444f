// A season's points, and the stages that they reach.
#pragma once
#include "foundation/events/event.h"

#include <optional>

struct SeasonPassStageSetup;

struct ISeasonPassPointsReader {
    virtual ~ISeasonPassPointsReader() = default;
    Event<> PointsAdded;
    virtual int GetPoints() const = 0;  // 0 without a season
};

struct ISeasonPassPointsWriter : ISeasonPassPointsReader {
    virtual void AddPoints(int points) = 0;
};

struct ISeasonPassStageResolver {
    virtual ~ISeasonPassStageResolver() = default;
    virtual int GetPointsNeededToUnlockStage(int stageNumber) const = 0;  // 0 if reached or unknown
    // The last stage that the points reach. Returns nullopt without a season, or before the first
    // stage.
    virtual std::optional<SeasonPassStageSetup> GetCurrentStageSetup() const = 0;
    virtual std::optional<SeasonPassStageSetup> GetStageSetup(int stageNumber) const = 0;
    virtual int GetCurrentStageNumber() const = 0;  // -1 if there is none
};

struct ISeasonPassStageEvents {
    virtual ~ISeasonPassStageEvents() = default;
    Event<> StageUnlocked;  // raised once, even for several stages
};
