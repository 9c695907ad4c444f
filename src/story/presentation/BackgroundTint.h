// Tints a place, as for an evening or a memory. The further away something is, the stronger the
// tint.
#pragma once
#include "story/actions/ActionLogic.h"

struct Fog;

struct BackgroundTintActionData : ParallelActionData {
    Colour Color{0, 0, 0, 0};  // alpha: how strong the tint is
    float Fade = 0;            // seconds
    bool Enable = false;       // false removes the tint
    void Members(MemberList& m) override;
};

class BackgroundTintActionLogic final : public ActionLogic<BackgroundTintActionData> {
public:
    Routine Run(const BackgroundTintActionData& data, ActionRun& run) override;
    void Cleanup(const BackgroundTintActionData& data, ActionRun& run) override;
};
