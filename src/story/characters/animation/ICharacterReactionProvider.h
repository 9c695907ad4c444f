// How a person reacts when their looks are changed.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <string_view>

NAMED_ENUM(CharacterReactionType, CustomizationConfirmation, CustomizationSelection)

struct CharacterReactionAnimation {
    std::string Category;
    std::string MainAnimation, FaceAnimation;  // either may be empty
    void Members(MemberList& m);
};

// A component on the same node as the animator.
struct ICharacterReactionProvider {
    virtual ~ICharacterReactionProvider() = default;
    virtual const CharacterReactionAnimation* TryGetReaction(std::string_view category,
                                                             CharacterReactionType type) const = 0;
};
