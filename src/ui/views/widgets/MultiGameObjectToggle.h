// Switches several nodes on and off together.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

class MultiGameObjectToggle : public Component {
public:
    void Members(MemberList& m) override { m("nodes", activeWhenToggle_); }
    void Actions(ActionList& a) override {
        a("SwitchOn", [this] { SetActive(true); });
        a("SwitchOff", [this] { SetActive(false); });
    }
    void SetActive(bool newActiveState) const {
        for (const Ref<Node>& node : activeWhenToggle_) node->SetActive(newActiveState);
    }

private:
    std::vector<Ref<Node>> activeWhenToggle_;
};
