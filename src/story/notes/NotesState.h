// Remembers which letters are queued, and which the player has collected.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct IUserSettings;

// The "notes" section of the player's save.
struct NotesPersistableState {
    std::vector<std::string> queuedNotes, shownNotes;  // in the order in which they were added

    void Members(MemberList& m);
    // A letter that was collected on one device is collected on all. Queued letters are only copied
    // by the first merge, because otherwise the player could get the present on both devices.
    void MergeFromOther(const NotesPersistableState& newest, const NotesPersistableState* last);
};

class NotesState {
public:
    explicit NotesState(IUserSettings& userSettings) : userSettings_(userSettings) {}

    std::vector<std::string> GetRequests() const;  // a copy, because the list may change meanwhile
    bool IsViewed(const std::string& uniqueIdentifier) const;
    void Request(const std::string& uniqueIdentifier);  // does nothing if it was queued before
    void MarkViewed(const std::string& uniqueIdentifier);

private:
    IUserSettings& userSettings_;
};
