// Animations of pieces that the rules keep busy.
#pragma once
#include "VisualPiece.h"
#include "board/matching/MatchStates.h"
#include "ui/sounds/SoundEffectAsset.h"

// Makes a merging piece glide to the cell where the power piece will appear.
class VisualMerge : public VisualBusyState<MergeBusyState> {
public:
    void Members(MemberList& m) override { m("mergeSound", mergeSound_); }

private:
    Routine VisualizeBusyState(std::shared_ptr<MergeBusyState> state) override;
    SoundEffect mergeSound_;
};

// Makes a matched piece swell a little, then shrink.
class VisualSimpleMatchAnim : public VisualBusyState<SimpleMatchBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<SimpleMatchBusyState> state) override;
    Curve scaleCurve_;
};
