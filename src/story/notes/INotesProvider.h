// Gives other screens the letters that the people of a chapter have written.
#pragma once
#include <string>

struct NoteData;

struct INotesProvider {
    virtual ~INotesProvider() = default;
    // The texts are empty if there is no letter.
    virtual const NoteData& GetNoteDataByEpisodeId(const std::string& senderId) const = 0;
};
