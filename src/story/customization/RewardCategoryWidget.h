// Says on a reward for which part of somebody it is.
#pragma once
#include "engine/node/node.h"

class RewardCategoryWidget final : public Component {
public:
    void Members(MemberList& m) override;
    void SetCategory(std::string_view category);  // all is hidden for one that has no icon
    void ShowCategory(bool show);

private:
    Ref<Node> categoryContainer_;           // may be none
    std::vector<Ref<Node>> categoryIcons_;  // in the order of the categories' names
};
