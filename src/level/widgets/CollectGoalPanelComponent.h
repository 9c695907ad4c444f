/*
 * Makes the goal widget available as an ICollectGoalPanel, so users of Panel don't depend on the
 * widget's class.
 */
#pragma once
#include "ICollectGoalPanelComponent.h"
#include "board/view/goals/VisualCollectGoalWidget.h"

class CollectGoalPanelComponent : public Component, public ICollectGoalPanelComponent {
public:
    void Members(MemberList& m) override;
    void Initialize(const ILevelSessionData& data) override;
    /* Needs a bound collectGoalWidget_, as the result is a reference and can't express a missing
       panel. */
    ICollectGoalPanel& Panel() override { return *collectGoalWidget_; }

private:
    Ref<VisualCollectGoalWidget> collectGoalWidget_;
};
