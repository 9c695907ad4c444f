#include "NotesState.h"

#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"

void NotesPersistableState::Members(MemberList& m) {
    m("qn", queuedNotes);
    m("sn", shownNotes);
}

static void AddMissing(const std::vector<std::string>& from, std::vector<std::string>& to) {
    for (const std::string& id : from)
        if (!Contains(to, id)) to.push_back(id);
}

void NotesPersistableState::MergeFromOther(const NotesPersistableState& newest,
                                           const NotesPersistableState* last) {
    if (!last) AddMissing(newest.queuedNotes, queuedNotes);
    AddMissing(newest.shownNotes, shownNotes);
    std::erase_if(queuedNotes, [this](const auto& id) { return Contains(shownNotes, id); });
}

std::vector<std::string> NotesState::GetRequests() const {
    return userSettings_.GetSettings<NotesPersistableState>()->queuedNotes;
}

bool NotesState::IsViewed(const std::string& uniqueIdentifier) const {
    return Contains(userSettings_.GetSettings<NotesPersistableState>()->shownNotes,
                    uniqueIdentifier);
}

void NotesState::Request(const std::string& uniqueIdentifier) {
    const auto state = userSettings_.GetSettings<NotesPersistableState>();
    if (Contains(state->queuedNotes, uniqueIdentifier) || IsViewed(uniqueIdentifier)) return;
    state->queuedNotes.push_back(uniqueIdentifier);
    userSettings_.SaveLocalSettings();
}

void NotesState::MarkViewed(const std::string& uniqueIdentifier) {
    const auto state = userSettings_.GetSettings<NotesPersistableState>();
    std::erase(state->queuedNotes, uniqueIdentifier);
    state->shownNotes.push_back(uniqueIdentifier);
    userSettings_.SaveLocalSettings();
}
