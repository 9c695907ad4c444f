// What a person does when her looks are changed.
#pragma once
#include <string>
#include <string_view>

class MemberList;

enum class CharacterReactionType { CustomizationConfirmation = 0, CustomizationSelection = 1 };

struct CharacterReactionAnimation {
    std::string Category;
    std::string MainAnimation, FaceAnimation;  // either may be empty
    void Members(MemberList& m);
};

// A component beside the animator.
struct ICharacterReactionProvider {
    virtual ~ICharacterReactionProvider() = default;
    virtual const CharacterReactionAnimation* TryGetReaction(std::string_view category,
                                                             CharacterReactionType type) const = 0;
};
