// Which views of the mail run wait for the next return to the main screen. A restart forgets them.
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
        if (!IsPopupRequested(popup)) requested_.push_back(popup);
    }
    bool IsPopupRequested(LevelRushPopup popup) const { return Contains(requested_, popup); }
    void ClearRequest(LevelRushPopup popup) { std::erase(requested_, popup); }
    void ClearAllRequests() { requested_.clear(); }

private:
    std::vector<LevelRushPopup> requested_;
};

struct LevelRushPersistentData {
    bool HasSeenIntroView = false;  // for all runs to come

    void Members(MemberList& m) { m("hsi", HasSeenIntroView); }
    void MergeFromOther(const LevelRushPersistentData& newest,
                        const LevelRushPersistentData* last) {
        HasSeenIntroView |= newest.HasSeenIntroView || (last && last->HasSeenIntroView);
    }
};

// The first run introduces itself. Who is pulled back is led home, to see it happen.
class LevelRushPopupRequester {
public:
    LevelRushPopupRequester(LevelRushPopupRequest& requests,
                            ILevelEndActionOverride& levelEndAction, ILevelRushActivator& activator,
                            ILevelRushProgressionEvents& progressionEvents,
                            const IUserSettingsGetter<LevelRushPersistentData>& persistentData);

private:
    const Connection activated_, regressed_;
};
