// Draws a chain, with a copy of a template for each link and one node for what hangs on it.
#pragma once
#include "Chain.h"
#include "engine/node/node.h"

class VisualChain : public Component {
public:
    void Members(MemberList& m) override;
    void Init(const Chain& physicsChain);
    void OnEndOfFrame() override;

    const std::vector<Ref<Node>>& Links() const { return links_; }
    Node& VisualHanger() const { return *visualHanger_; }

private:
    Ref<Node> visualHanger_;
    std::vector<std::string> linkTemplates_;  // used in turn, so in the order of Chain's links

    const Chain* chain_ = nullptr;
    std::vector<Ref<Node>> links_;
};
