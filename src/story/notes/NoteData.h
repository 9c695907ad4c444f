// A letter from the people of a finished chapter, as content describes it.
#pragma once
#include "economy/grants/GameItemId.h"

#include <optional>

struct NoteData {
    std::string uniqueIdentifier;  // saves contain it, so a renamed letter arrives again
    std::string senderId;          // the chapter; the letter shows its signature and icon
    std::string text, signOffText;

    void Members(MemberList& m);
};

struct NotesCollection {
    static constexpr const char* path = "Notes/NotesCollection";
    GameItemAmount defaultReward;
    std::vector<NoteData> notes;  // one for each chapter at most

    void Members(MemberList& m);
    const NoteData* Find(const std::string& uniqueIdentifier) const;  // or null
};

// Changes the present of one letter.
struct NoteConfig {
    std::string UniqueIdentifier;
    std::optional<GameItemAmount> Reward;  // empty: the default reward

    void Members(MemberList& m);
};

// The "Notes" section of the configuration.
struct NotesConfig {
    std::vector<NoteConfig> Notes;
    void Members(MemberList& m) { m("Notes", Notes); }
};

GameItemAmount RewardOf(const NoteData& note, const NotesCollection& collection,
                        const NotesConfig& config);
