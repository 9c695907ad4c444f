// Records for tests, which set how long they take and whether they can be skipped.
#pragma once
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/kinds.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "stage.h"

#include <algorithm>

// For texts that are written with ' instead of ".
inline std::string Quoted(std::string text) {
    std::ranges::replace(text, '\'', '"');
    return text;
}

// Counts what the logics below still have to undo.
struct Undone {
    int prepared = 0, runs = 0;  // right now
    std::string interrupted;     // "0 by 1" if record 1 has ended record 0
};
inline Undone undone;

struct WorkData : ParallelActionData {
    float time = 0;        // seconds
    int frames = 0;        // waits this many frames, however often the fiber is stepped in them
    bool isFixed = false;  // can't be skipped

    void Members(MemberList& m) override {
        ParallelActionData::Members(m);
        m("time", time);
        m("frames", frames);
        m("fixed", isFixed);
    }
};

template <class T> struct WorkLogicOf : ActionLogic<T> {
    Routine Prepare(const T&, ActionRun& run) override {
        ++undone.prepared;
        run.State<bool>() = true;
        co_return;
    }
    Routine Run(const T& data, ActionRun&) override {
        ++undone.runs;
        co_yield OnExit([] { --undone.runs; });
        for (const auto until = frameClock.frame + data.frames; frameClock.frame < until;)
            co_yield NextStep;
        co_yield FiberHelper::Wait(data.time);
    }
    bool CanSkip(const T& data, ActionRun&) override { return !data.isFixed; }
    void Cleanup(const T&, ActionRun& run) override { undone.prepared -= run.State<bool>(); }
};
using WorkLogic = WorkLogicOf<WorkData>;

// Only one of these runs at a time.
struct SoloData : WorkData {};
struct SoloLogic : WorkLogicOf<SoloData>, IActionLogicSolo {
    void OnInterrupt(ActionRun& interrupted, ActionRun& next) override {
        undone.interrupted += Format("{0} by {1}", interrupted.number, next.number);
    }
};

// A skip stops at this record.
struct PlaceData : WorkData {};
struct PlaceLogic : WorkLogicOf<PlaceData>, IUnskippableActionLogic {};

struct ChoiceData : ConditionData {
    bool holds = false;
    void Members(MemberList& m) override { m("holds", holds); }
};
struct ChoiceLogic : ConditionLogic<ChoiceData> {
    bool AssessCondition(const ChoiceData& data) override { return data.holds; }
};

class TestStage : public SceneStage {
public:
    TestStage() {
        system.logicRegistry.Register(work_);
        system.logicRegistry.Register(solo_);
        system.logicRegistry.Register(place_);
        system.conditionLogicRegistry.Register(choice_);
        undone = {};
    }

private:
    WorkLogic work_;
    SoloLogic solo_;
    PlaceLogic place_;
    ChoiceLogic choice_;
};

void RegisterCutsceneClasses();

// Call this before the first scene is parsed.
inline void RegisterTestActions() {
    static const bool done = [] {
        RegisterCutsceneClasses();
        Kinds<ActionData>::Add<WorkData>("Work");
        Kinds<ActionData>::Add<SoloData>("Solo");
        Kinds<ActionData>::Add<PlaceData>("Place");
        Kinds<ConditionData>::Add<ChoiceData>("Choice");
        return true;
    }();
    (void)done;
}
