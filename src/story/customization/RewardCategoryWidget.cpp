#include "RewardCategoryWidget.h"

#include "foundation/records/members.h"

// The icons in content/CustomizationItems/RewardCategory.json must be in the same order, otherwise
// rewards show the wrong part of the body.
static constexpr std::string_view categoryNames[] = {"Hair",      "Torso", "Legs",     "Shoes",
                                                     "EyeMakeup", "Lips",  "EyeBrows", "Cheeks"};

void RewardCategoryWidget::Members(MemberList& m) {
    m("categoryContainer", categoryContainer_);
    m("categoryIcons", categoryIcons_);
}

void RewardCategoryWidget::SetCategory(std::string_view category) {
    bool isShown = false;
    for (std::size_t i = 0; i < categoryIcons_.size(); ++i) {
        const bool isIts = i < std::size(categoryNames) && categoryNames[i] == category;
        categoryIcons_[i]->SetActive(isIts);
        isShown |= isIts;
    }
    ShowCategory(isShown);
}

void RewardCategoryWidget::ShowCategory(bool show) {
    if (categoryContainer_) categoryContainer_->SetActive(show);
}
