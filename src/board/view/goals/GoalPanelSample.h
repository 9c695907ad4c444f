// For the sample page: fills a goal panel, piece by piece, again and again.
#pragma once
#include "VisualCollectGoalWidget.h"

class GoalPanelSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    struct Goal;
    static Routine Repeat(Ref<GoalPanelSample> sample);
    void Begin();

    Ref<VisualCollectGoalWidget> panel_;
    std::string icon_;  // the icon's template
    int amount_ = 1;
    std::shared_ptr<Goal> goal_;
    Fiber fiber_;
};
