// Two sides of a view that asks before a level is lost: the goals that are missing, and what it
// costs.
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
