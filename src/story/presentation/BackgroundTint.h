// Lays a colour over a place: an evening, a memory. The further away something is, the more of it.
#pragma once
#include "story/actions/ActionLogic.h"

struct Fog;

struct BackgroundTintActionData : ParallelActionData {
    Colour Color{0, 0, 0, 0};  // its alpha says how much of it
    float Fade = 0;            // seconds
    bool Enable = false;       // off takes it away again
    void Members(MemberList& m) override;
};

class BackgroundTintActionLogic final : public ActionLogic<BackgroundTintActionData> {
public:
    Routine Run(const BackgroundTintActionData& data, ActionRun& run) override;
    void Cleanup(const BackgroundTintActionData& data, ActionRun& run) override;
};
