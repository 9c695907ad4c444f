// Which letters wait for the player, and which he has.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct IUserSettings;

// Section "notes" of the player's document.
struct NotesPersistableState {
    std::vector<std::string> queuedNotes, shownNotes;  // in the order in which they came

    void Members(MemberList& m);
    // What was collected on any device is collected. A letter waits where it has arrived: on two
    // devices it would pay twice.
    void MergeFromOther(const NotesPersistableState& newest, const NotesPersistableState* last);
};

class NotesState {
public:
    explicit NotesState(IUserSettings& userSettings) : userSettings_(userSettings) {}

    std::vector<std::string> GetRequests() const;  // a copy: it may change meanwhile
    bool IsViewed(const std::string& uniqueIdentifier) const;
    void Request(const std::string& uniqueIdentifier);  // nothing if it came before
    void MarkViewed(const std::string& uniqueIdentifier);

private:
    IUserSettings& userSettings_;
};
