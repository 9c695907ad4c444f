/*
 * Stores and picks the reactions of a person. Each list is read as a flat sequence and grouped by
 * category at the first request, after which TryGetReaction draws one of the group at random. The
 * configuration chooses between its selection and confirmation lists, and passes requests for used
 * ids and renames on to both.
 */
#include "CharacterReactions.h"

#include "engine/node/templates.h"
#include "foundation/random/random.h"

// ---------------------------------------------------------------- records
void CharacterReactionAnimation::Members(MemberList& m) {
    m("category", Category);
    m("mainAnimation", MainAnimation);
    m("faceAnimation", FaceAnimation);
}

void CharacterReactionList::Members(MemberList& m) { m("reactionAnimations", reactionAnimations_); }

void CharacterReactionConfiguration::Members(MemberList& m) {
    m("confirmationReactions", ConfirmationReactions);
    m("selectionReactions", SelectionReactions);
}

void DefaultCharacterReaction::Members(MemberList& m) {
    m("categoryName", Category);
    m("keywordMain", KeywordMain);
    m("keywordFace", KeywordFace);
}

void CharacterReactionSettings::Members(MemberList& m) {
    m("defaultConfirmationReactions", DefaultConfirmationReactions);
    m("defaultSelectionReactions", DefaultSelectionReactions);
}

// Looks the settings up anew at each call, so the result follows the current templates. If none
// are written, callers get a shared object with two empty lists and needn't check for null.
const CharacterReactionSettings& CharacterReactionSettings::Get() {
    static const CharacterReactionSettings none;
    const auto* const written = Templates::Current().FindData<CharacterReactionSettings>(path);
    return written ? *written : none;
}

// ---------------------------------------------------------------- lists
const CharacterReactionAnimation* CharacterReactionList::TryGetReaction(
    std::string_view category) const {
    // The groups hold indices instead of pointers, so a copied list never refers to the reactions
    // of its source. For categories Hair, Dress, Hair, the group of Hair is 0 and 2.
    if (animationsDictionary_.empty())
        for (std::size_t i = 0; i < reactionAnimations_.size(); ++i)
            animationsDictionary_[reactionAnimations_[i].Category].push_back(i);
    const auto known = animationsDictionary_.find(category);
    if (known == animationsDictionary_.end()) return nullptr;
    // In a group of three the result must be 0, 1 or 2, so this counts on Range leaving out its
    // upper bound. A group is never empty, since it is created along with its first index.
    const int chosen = VellumRandom().Range(0, int(known->second.size()));
    return &reactionAnimations_[known->second[std::size_t(chosen)]];
}

// Appends to ids without clearing it, so that several lists can share one vector. An id used twice
// appears twice.
void CharacterReactionList::AddUsedAnimationIds(std::vector<std::string>& ids) const {
    for (const CharacterReactionAnimation& reaction : reactionAnimations_)
        for (const std::string& id : {reaction.FaceAnimation, reaction.MainAnimation})
            if (!id.empty()) ids.push_back(id);
}

// Changes names in place through pointers. Categories and order stay the same, so the groups made
// by TryGetReaction remain valid.
void CharacterReactionList::HandleRenamedAnimation(const std::string& oldName,
                                                   const std::string& newName) {
    for (CharacterReactionAnimation& reaction : reactionAnimations_)
        for (std::string* const name : {&reaction.FaceAnimation, &reaction.MainAnimation})
            if (*name == oldName) *name = newName;
}

// ---------------------------------------------------------------- people
const CharacterReactionAnimation* CharacterReactionConfiguration::TryGetReaction(
    std::string_view category, CharacterReactionType type) const {
    // Every type other than CustomizationSelection uses the confirmation list.
    const bool isSelection = type == CharacterReactionType::CustomizationSelection;
    return (isSelection ? SelectionReactions : ConfirmationReactions).TryGetReaction(category);
}

std::vector<std::string> CharacterReactionConfiguration::AnimationIds() const {
    std::vector<std::string> ids;
    ConfirmationReactions.AddUsedAnimationIds(ids);
    SelectionReactions.AddUsedAnimationIds(ids);
    return ids;
}

void CharacterReactionConfiguration::HandleRenamedAnimation(const std::string& oldName,
                                                            const std::string& newName) {
    ConfirmationReactions.HandleRenamedAnimation(oldName, newName);
    SelectionReactions.HandleRenamedAnimation(oldName, newName);
}
