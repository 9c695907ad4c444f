// The player's switches for hints and for vibration, in the player's document.
#pragma once
#include "board/play/IGameboardAccess.h"
#include "liveops/outreach/IHapticFeedbackSettings.h"
#include "persistence/settings/IUserSettings.h"

class MemberList;

struct PersistableGameboardClientSettings {
    bool HintsEnabled = true;

    void Members(MemberList& m);
    void MergeFromOther(const PersistableGameboardClientSettings& newest,
                        const PersistableGameboardClientSettings*) {
        HintsEnabled = newest.HintsEnabled;
    }
};

struct PersistableHapticFeedbackSettings {
    bool IsEnabled = true;

    void Members(MemberList& m);
    void MergeFromOther(const PersistableHapticFeedbackSettings& newest,
                        const PersistableHapticFeedbackSettings*) {
        IsEnabled = newest.IsEnabled;
    }
};

class GameBoardClientSettings final : public IGameBoardClientSettings {
public:
    explicit GameBoardClientSettings(IUserSettings& userSettings) : userSettings_(userSettings) {}
    bool HintsEnabled() const override;
    void SetHintsEnabled(bool enabled) override;

private:
    IUserSettings& userSettings_;
};

// Reads the stored setting only once. If a merge with the cloud changes it, the change takes effect
// at the next start.
class HapticFeedbackSettings final : public IHapticFeedbackSettings {
public:
    explicit HapticFeedbackSettings(IUserSettings& userSettings);
    bool IsEnabled() const override { return isEnabled_; }
    void Enable() override { Set(true); }
    void Disable() override { Set(false); }

private:
    void Set(bool enabled);

    IUserSettings& userSettings_;
    bool isEnabled_;
};
