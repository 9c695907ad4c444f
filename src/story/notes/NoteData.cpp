#include "NoteData.h"

#include "foundation/records/marks.h"

#include <algorithm>

void NoteData::Members(MemberList& m) {
    m("uniqueIdentifier", uniqueIdentifier);
    m("senderId", senderId);
    m("text", text, Mark::SourceText);
    m("signOffText", signOffText, Mark::SourceText);
}

void NotesCollection::Members(MemberList& m) {
    m("defaultReward", defaultReward);
    m("notes", notes);
}

const NoteData* NotesCollection::Find(const std::string& uniqueIdentifier) const {
    const auto found = std::ranges::find(notes, uniqueIdentifier, &NoteData::uniqueIdentifier);
    return found == notes.end() ? nullptr : &*found;
}

void NoteConfig::Members(MemberList& m) {
    m("UniqueIdentifier", UniqueIdentifier);
    m("Reward", Reward);
}

GameItemAmount RewardOf(const NoteData& note, const NotesCollection& collection,
                        const NotesConfig& config) {
    const auto found =
        std::ranges::find(config.Notes, note.uniqueIdentifier, &NoteConfig::UniqueIdentifier);
    return found == config.Notes.end() ? collection.defaultReward
                                       : found->Reward.value_or(collection.defaultReward);
}
