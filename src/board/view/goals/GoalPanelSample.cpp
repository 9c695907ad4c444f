#include "GoalPanelSample.h"

#include "engine/assets/asset_loader.h"
#include "foundation/fibers/fiber_helper.h"

// A goal to collect blossoms, the pink pieces.
struct GoalPanelSample::Goal : IGoalData {
    explicit Goal(int toCollect) : amount(toCollect) {}
    const std::string& PieceId() const override { return id; }
    MatchColors Colors() const override { return MatchColors::Pink; }
    int GoalAmountLeft() const override { return amount; }
    int GoalHealthLeft() const override { return amount; }
    bool IsCollectItemGoal() const override { return false; }
    bool HasSpecialCountingRules() const override { return false; }
    bool IsGoalComplete() const override { return false; }
    bool IsMatch(std::string_view, MatchColors) const override { return true; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

    std::string id = "n";
    int amount;
};

void GoalPanelSample::Members(MemberList& m) {
    m("panel", panel_);
    m("icon", icon_);
    m("amount", amount_);
}

void GoalPanelSample::OnCreated() {
    goal_ = std::make_shared<Goal>(amount_);
    fiber_.Start(Repeat(*this));
}

void GoalPanelSample::Begin() {
    for (auto* const old : panel_->Owner().FindAllBelow<VisualGoalSlot>()) old->Owner().Destroy();
    auto& icon = Assets::Create<VisualGoalPiece>(icon_, Owner());
    icon.Initialize(goal_->Colors());
    panel_->SetupGoals({{goal_.get(), &icon}});
}

Routine GoalPanelSample::Repeat(Ref<GoalPanelSample> sample) {
    while (sample) {
        sample->Begin();
        for (int collected = 0; sample && collected < sample->amount_; ++collected) {
            co_yield FiberHelper::Wait(0.5f);
            if (sample)
                sample->panel_->UpdateGoalNumber(sample->goal_->PieceId(), sample->goal_->Colors(),
                                                 true, 1);
        }
        co_yield FiberHelper::Wait(1.5f);
    }
}
