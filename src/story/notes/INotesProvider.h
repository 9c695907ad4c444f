// What the people of a chapter have written, for whoever shows it again.
#pragma once
#include <string>

struct NoteData;

struct INotesProvider {
    virtual ~INotesProvider() = default;
    // With empty texts where nobody has written anything.
    virtual const NoteData& GetNoteDataByEpisodeId(const std::string& senderId) const = 0;
};
