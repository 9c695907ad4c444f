// What pieces do while the rules keep them busy.
#pragma once
#include "VisualPiece.h"
#include "board/matching/MatchStates.h"
#include "ui/sounds/SoundEffectAsset.h"

// Glides to where a power piece will be.
class VisualMerge : public VisualBusyState<MergeBusyState> {
public:
    void Members(MemberList& m) override { m("mergeSound", mergeSound_); }

private:
    Routine VisualizeBusyState(std::shared_ptr<MergeBusyState> state) override;
    SoundEffect mergeSound_;
};

// Swells a little and shrinks.
class VisualSimpleMatchAnim : public VisualBusyState<SimpleMatchBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<SimpleMatchBusyState> state) override;
    Curve scaleCurve_;
};
