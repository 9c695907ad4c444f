// Shows that a consequence has taken effect, by hiding some of its parts and showing others. Its
// template decides when.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

class FailLevelConsequenceBehaviour : public Component {
public:
    void Members(MemberList& m) override {
        m("disable", disableObjects_);
        m("enable", enableObjects_);
    }
    void Actions(ActionList& a) override {
        a("SetObjectStates", [this] { SetObjectStates(); });
    }

    void SetObjectStates() {
        for (const Ref<Node>& node : disableObjects_) node->SetActive(false);
        for (const Ref<Node>& node : enableObjects_) node->SetActive(true);
    }

private:
    std::vector<Ref<Node>> disableObjects_, enableObjects_;
};
