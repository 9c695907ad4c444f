// Basic records for all scenes.
#pragma once
#include "story/actions/ActionLogic.h"

struct WaitActionData : ActionData {
    float Duration = 0;  // seconds of game time

    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("duration", Duration);
    }
};

class WaitActionLogic final : public ActionLogic<WaitActionData> {
public:
    Routine Run(const WaitActionData& data, ActionRun& run) override;
    void OnSkip(const WaitActionData&, ActionRun& run) override { run.State<Wait>().isOver = true; }

private:
    struct Wait {
        bool isOver = false;
    };
};

// Stops a skip, so that players see what follows.
struct StopSkipActionData : ActionData {};

class StopSkipActionLogic final : public ActionLogic<StopSkipActionData> {
public:
    bool IsUserSkippable() const override { return false; }
    Routine Run(const StopSkipActionData&, ActionRun&) override { co_return; }
};

struct ParallelActionSyncPointActionData : ActionData, IParallelActionSyncPoint {};

// A note for writers. It isn't played.
struct CommentActionData : ActionData {
    std::string comment;

    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("comment", comment);
    }
};
