/*
 * Keeps a session's details in a list that is searched by type. SetEndAction and ResultOf go
 * through the public templates, which end in FindCustomData and StoreCustomData.
 */
#include "LevelSessionData.h"

#include "ILevelPlayStateReader.h"
#include "LevelEndAction.h"
#include "LevelSessionResult.h"
#include "foundation/random/guid.h"

#include <algorithm>
#include <stdexcept>

void LevelSessionIdContainer::GenerateNewLevelSessionId() { levelSessionId_ = NewGuid(); }

void* LevelSessionData::FindCustomData(TypeId type) const {
    const auto found = std::ranges::find(customData_, type, &CustomData::type);
    return found == customData_.end() ? nullptr : found->data.get();
}

void LevelSessionData::StoreCustomData(TypeId type, std::shared_ptr<void> data) {
    // A second entry of the same type throws, and the first one stays.
    if (FindCustomData(type))
        throw std::logic_error("Already added ICustomLevelFlowData of type: " +
                               std::string(type.FullName()));
    customData_.push_back({type, std::move(data)});
}

void SetEndAction(ILevelSessionDataWriter& session, LevelEndAction action) {
    // Changes a stored result in place, because adding a second one would throw; the latest action
    // wins.
    if (auto* const known = session.GetCustomData<LevelEndActionResult>())
        known->endAction = action;
    else
        session.AddCustomData<LevelEndActionResult>(
            std::make_shared<LevelEndActionResult>(LevelEndActionResult{action}));
}

LevelSessionResult ResultOf(const ILevelSessionData& session) {
    if (session.CompletedLevel()) return LevelSessionResult::Won;
    // Without an attempt state, or with one other than Abandoned, a level that isn't completed
    // counts as Failed.
    const auto* const state = session.GetCustomData<ILevelPlayStateReader>();
    return state && state->State() == LevelState::Abandoned ? LevelSessionResult::Abandoned
                                                            : LevelSessionResult::Failed;
}
