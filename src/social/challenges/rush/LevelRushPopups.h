// Remembers which views of the mail run to open on the next return to the main screen. The requests
// are lost when the game restarts.
#pragma once
#include "ILevelRush.h"
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"

#include <vector>

struct ILevelEndActionOverride;
template <class T> struct IUserSettingsGetter;

enum class LevelRushPopup { Progress, Intro };

class LevelRushPopupRequest {
public:
    void RequestPopup(LevelRushPopup popup) {
        if (!IsPopupRequested(popup)) requestedPopups_.push_back(popup);
    }
    bool IsPopupRequested(LevelRushPopup popup) const { return Contains(requestedPopups_, popup); }
    void ClearRequest(LevelRushPopup popup) { std::erase(requestedPopups_, popup); }
    void ClearAllRequests() { requestedPopups_.clear(); }

private:
    std::vector<LevelRushPopup> requestedPopups_;
};

struct LevelRushPersistentData {
    bool HasSeenIntroView = false;  // also kept for later runs

    void Members(MemberList& m) { m("hsi", HasSeenIntroView); }
    void MergeFromOther(const LevelRushPersistentData& newest,
                        const LevelRushPersistentData* last) {
        HasSeenIntroView |= newest.HasSeenIntroView || (last && last->HasSeenIntroView);
    }
};

// Requests the intro when a run starts, unless the player has seen it before. When the player is
// pulled back, leads them home and requests the track, so that they see it happen.
class LevelRushPopupRequester {
public:
    LevelRushPopupRequester(LevelRushPopupRequest& requests,
                            ILevelEndActionOverride& levelEndAction, ILevelRushActivator& activator,
                            ILevelRushProgressionEvents& progressionEvents,
                            const IUserSettingsGetter<LevelRushPersistentData>& persistentData);

private:
    const Connection activated_, regressed_;
};
