// A letter from the people of a finished chapter, as content has it.
#pragma once
#include "economy/grants/GameItemId.h"

#include <optional>

struct NoteData {
    std::string uniqueIdentifier;
    std::string senderId;  // the chapter; its pictures sign the letter
    std::string text, signOffText;

    void Members(MemberList& m);
};

struct NotesCollection {
    static constexpr const char* path = "Notes/NotesCollection";
    GameItemAmount defaultReward;
    std::vector<NoteData> notes;  // one for each chapter at most

    void Members(MemberList& m);
    const NoteData* Find(const std::string& uniqueIdentifier) const;  // or none
};

// Section "Notes" of the configuration: other presents for single letters.
struct NoteConfig {
    std::string UniqueIdentifier;
    std::optional<GameItemAmount> Reward;  // none: as for all others

    void Members(MemberList& m);
};

struct NotesConfig {
    std::vector<NoteConfig> Notes;
    void Members(MemberList& m) { m("Notes", Notes); }
};

GameItemAmount RewardOf(const NoteData& note, const NotesCollection& collection,
                        const NotesConfig& config);
