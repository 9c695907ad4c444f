// Groups a person's animations into categories, for tools that list them. Put this next to the
// CharacterAnimator.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/colour.h"
#include "story/characters/animation/AnimationNames.h"
#include "story/characters/animation/CharacterAnimation.h"

struct AnimationCategory {
    std::string categoryName = "New Category";
    std::vector<CharacterAnimation> animations;
    Colour color;  // for lists in tools
    void Members(MemberList& m);
};

class AnimationCategorizer : public Component, public IAnimationRenameHandler {
public:
    std::vector<AnimationCategory> categories;

    void Members(MemberList& m) override { m("categories", categories); }
    // The first category that has an animation with this one's name, or null.
    const AnimationCategory* GetCategoryOf(const CharacterAnimation& anim) const;
    void HandleRenamedAnimation(const std::string& oldName, const std::string& newName) override;
};
