// The time left in the run or in the pause after a lost sprint, shared by all labels that show it.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"
#include "liveops/entrypoints/ClockLabel.h"

struct IBattleRoyaleActivator;
struct IBattleRoyaleEvents;
struct IBattleRoyaleTime;

class FloorIsLavaClock {
public:
    FloorIsLavaClock(IBattleRoyaleActivator& activator, const IBattleRoyaleTime& time,
                     IBattleRoyaleEvents& events);

    void Update();
    std::string GetTime() const;  // "Ready" after a pause, "Ended" after a run

private:
    const IBattleRoyaleActivator& activator_;
    const IBattleRoyaleTime& time_;
    DateTime endTime_;
    std::string endLabel_;
    const Connection began_, failed_, started_, updated_;
};

class FloorIsLavaTimer : public ClockLabel<FloorIsLavaClock> {
public:
    void Inject(FloorIsLavaClock& clock) {
        clock.Update();
        ClockLabel::Inject(clock);
    }
};
