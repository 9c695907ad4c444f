// Shows on a reward which part of a person it's for, such as the hair.
#pragma once
#include "engine/node/node.h"

class RewardCategoryWidget final : public Component {
public:
    void Members(MemberList& m) override;
    void SetCategory(std::string_view category);  // hides everything if there's no icon for it
    void ShowCategory(bool show);

private:
    Ref<Node> categoryContainer_;           // may be null
    std::vector<Ref<Node>> categoryIcons_;  // in the order of categoryNames
};
