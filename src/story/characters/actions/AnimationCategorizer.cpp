#include "AnimationCategorizer.h"

#include <algorithm>

void AnimationCategory::Members(MemberList& m) {
    m("categoryName", categoryName);
    m("animations", animations);
    m("color", color);
}

const AnimationCategory* AnimationCategorizer::GetCategoryOf(const CharacterAnimation& anim) const {
    for (const AnimationCategory& category : categories)
        if (std::ranges::count(category.animations, anim.AnimationName,
                               &CharacterAnimation::AnimationName))
            return &category;
    return nullptr;
}

void AnimationCategorizer::HandleRenamedAnimation(const std::string& oldName,
                                                  const std::string& newName) {
    for (AnimationCategory& category : categories)
        for (CharacterAnimation& animation : category.animations)
            if (animation.AnimationName == oldName) animation.AnimationName = newName;
}
