// Adds to the events about a level how many moves features have added or removed, and
// which features.
#pragma once
#include "LevelEventBase.h"
#include "analytics/events/EventDecorators.h"

struct IAnalytics;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IMovesAdjustment;

class LevelEventBaseMovesAdjustmentsDecorator : public EventDecorator<LevelEventBase> {
public:
    LevelEventBaseMovesAdjustmentsDecorator(IAnalytics& analytics,
                                            IMovesAdjustment& movesAdjustment,
                                            ILevelSessionEvents& levelSessionEvents);
    void Decorate(LevelEventBase& levelEventBase) const override {
        levelEventBase.SetMovesAdjusted(adjustedMovesBy_, adjustedByIds_);
    }

private:
    void OnSessionStarted(const ILevelSessionData& data);

    IMovesAdjustment& movesAdjustment_;
    int adjustedMovesBy_ = 0;  // of the latest session, even after its end
    std::string adjustedByIds_;
    Connection registered_, sessionStarted_;
};
