/*
 * Declares the stored progress of minigames and the model that reads and changes it in the user
 * settings.
 */
#pragma once
#include "IMinigamesModel.h"
#include "foundation/records/members.h"

#include <map>

struct IUserSettings;
template <class T> struct IUserSettingsGetter;

struct MinigamesPersistableState {
    // The value is the zero-based index of the next level, so 3 is shown as level 4.
    std::map<std::string, int> minigamesProgress;  // by minigame id

    void Members(MemberList& m) { m("prog", minigamesProgress, AtLeast(0)); }
    void MergeFromOther(const MinigamesPersistableState& newest,
                        const MinigamesPersistableState* last);
};

class MinigamesModel final : public IMinigamesModel {
public:
    MinigamesModel(IUserSettings& userSettings,
                   const IUserSettingsGetter<MinigamesPersistableState>& state)
        : userSettings_(userSettings), state_(state) {}

    void SetProgress(const IMinigame& minigame, int progress) override;
    int GetProgress(const IMinigame* minigame) const override;

private:
    IUserSettings& userSettings_;
    // Asked for the state on each call, so no pointer to it is kept here.
    const IUserSettingsGetter<MinigamesPersistableState>& state_;
};
