/*
 * Changes the stored account and saves the whole state after each change, so that a restart finds
 * what memory held.
 */
#include "StoredUser.h"

namespace UserSynchronization {
void PersistedStateHandler::SetRegistered(::CloudUser user, std::string userHash) {
    // Copied first, because user is moved from in the next line. This id is where a later
    // migration starts.
    std::string externalId = user.ExternalId;
    state_ = {std::move(user), std::move(userHash), std::move(externalId)};
    storage_.Save(state_);
}

void PersistedStateHandler::SetPreviousExternalId(std::string id) {
    state_.PreviousExternalId = std::move(id);
    storage_.Save(state_);
}

void PersistedStateHandler::Clear() {
    state_ = {};
    storage_.Save(state_);
}
}  // namespace UserSynchronization
