// What pieces do while the rules keep them busy.
#pragma once
#include "VisualPiece.h"
#include "board/matching/MatchStates.h"

// Glides to where a power piece will be.
class VisualMerge : public VisualBusyState<MergeBusyState> {
    Routine VisualizeBusyState(std::shared_ptr<MergeBusyState> state) override;
};

// Swells a little and shrinks.
class VisualSimpleMatchAnim : public VisualBusyState<SimpleMatchBusyState> {
public:
    void Members(MemberList& m) override;

private:
    Routine VisualizeBusyState(std::shared_ptr<SimpleMatchBusyState> state) override;
    Curve scaleCurve_;
};
