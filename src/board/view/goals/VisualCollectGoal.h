// Shows a goal in words: what to collect, and how many.
#pragma once
#include "engine/node/component.h"

class Text;

class VisualCollectGoal : public Component {
public:
    void Members(MemberList& m) override;
    void UpdateLabels(const std::string& nameText, int goalAmount);

private:
    Ref<Text> nameLabel_, countLabel_;
};
