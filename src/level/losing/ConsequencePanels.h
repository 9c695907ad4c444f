// The two parts of a view that asks before a level is lost: the missing goals, and what the loss
// costs. Shows one of them.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

struct ConsequencePanels {
    std::vector<Ref<Node>> missingGoalsPivot, consequencesPivot;

    void Members(MemberList& m) {
        m("missingGoalsPivot", missingGoalsPivot);
        m("consequencesPivot", consequencesPivot);
    }
    void SetPivotsState(bool isShowingGoalsMissing) const {
        for (const Ref<Node>& node : missingGoalsPivot) node->SetActive(isShowingGoalsMissing);
        for (const Ref<Node>& node : consequencesPivot) node->SetActive(!isShowingGoalsMissing);
    }
};
