#include "VisualCollectGoal.h"

#include "engine/canvas/text.h"

void VisualCollectGoal::Members(MemberList& m) {
    m("nameLabel", nameLabel_);
    m("countLabel", countLabel_);
}

void VisualCollectGoal::UpdateLabels(const std::string& nameText, int goalAmount) {
    countLabel_->Set(std::to_string(goalAmount));
    nameLabel_->Set(nameText);
}
