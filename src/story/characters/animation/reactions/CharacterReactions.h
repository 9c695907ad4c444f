// How a person reacts to new looks: some small animations of body and face for each category.
//
//   CharacterReactionConfiguration: { selectionReactions: { reactionAnimations: [
//       { category: "Hair", mainAnimation: "nod", faceAnimation: "smile" } ] } }
#pragma once
#include "engine/node/component.h"
#include "story/characters/animation/AnimationNames.h"
#include "story/characters/animation/ICharacterReactionProvider.h"
#include "story/characters/animation/IUpdateableCharacterSetup.h"

#include <map>
#include <vector>

class CharacterReactionList {
public:
    void Members(MemberList& m);

    const std::vector<CharacterReactionAnimation>& AllReactions() const {
        return reactionAnimations_;
    }
    // Picks a random reaction; all are equally likely. Null if the category has none.
    const CharacterReactionAnimation* TryGetReaction(std::string_view category) const;
    void AddUsedAnimationIds(std::vector<std::string>& ids) const;
    void HandleRenamedAnimation(const std::string& oldName, const std::string& newName);

private:
    std::vector<CharacterReactionAnimation> reactionAnimations_;
    // Indices of the reactions of each category, filled on first use.
    mutable std::map<std::string, std::vector<std::size_t>, std::less<>> animationsDictionary_;
};

class CharacterReactionConfiguration : public Component,
                                       public ICharacterReactionProvider,
                                       public IUpdateableCharacterSetup,
                                       public ICharacterAnimationUsageProvider,
                                       public IAnimationRenameHandler {
public:
    CharacterReactionList ConfirmationReactions, SelectionReactions;

    void Members(MemberList& m) override;
    const CharacterReactionAnimation* TryGetReaction(std::string_view category,
                                                     CharacterReactionType type) const override;
    void OnCharacterRebuilt() override {}
    std::vector<std::string> AnimationIds() const override;
    void HandleRenamedAnimation(const std::string& oldName, const std::string& newName) override;
};

// Keywords with which tools pick the first reactions of a new person from the available animations.
struct DefaultCharacterReaction {
    std::string Category, KeywordMain, KeywordFace;
    void Members(MemberList& m);
};

struct CharacterReactionSettings {
    static constexpr const char* path = "CharacterReactionSettings";
    static const CharacterReactionSettings& Get();

    std::vector<DefaultCharacterReaction> DefaultConfirmationReactions, DefaultSelectionReactions;
    void Members(MemberList& m);
};
