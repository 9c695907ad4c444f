#pragma once
#include "IMainProgressionModel.h"
#include "persistence/settings/IUserSettingsGetter.h"

class MemberList;
struct IUserSettings;

class MainProgressionModel : public IMainProgressionModelWriter {
public:
    // The part that other players may see.
    struct PublicData {
        int progress = 0;
        void Members(MemberList& m);
    };
    // The "userProgression" section of the player's document.
    struct PersistableState : PublicData {
        void MergeFromOther(const PersistableState& newest, const PersistableState* last);
    };

    MainProgressionModel(IUserSettings& userSettings, IUserSettingsGetter<PersistableState>& state);

    int GetProgress() const override { return state_.Get()->progress; }
    void SetProgress(int progress) override;

private:
    void RaiseMergedChanges();

    IUserSettings& userSettings_;
    IUserSettingsGetter<PersistableState>& state_;
    int reportedProgress_;  // the progress when ProgressChanged was last raised
    const Connection synced_;
};
