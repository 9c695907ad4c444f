// Marks the events of a level with the moves that modules gave or took, and with who did.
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
    int adjustedMovesBy_ = 0;  // of the latest session, also once it has ended
    std::string adjustedByIds_;
    Connection registered_, sessionStarted_;
};
