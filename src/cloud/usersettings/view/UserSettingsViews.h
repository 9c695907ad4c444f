// Views that tell or ask players something about their progress in the cloud.
#pragma once
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

// A summary of a player's progress, for comparing two of them. Level is the number of levels won,
// one less than on the button that starts the next level.
struct SettingsState {
    int GameCurrency = 0, StoryCurrency = 0, Level = 0, Bomb = 0, Rocket = 0, Magic = 0, Lives = 0;
    int NextLevel() const { return Level + 1; }  // as on the play button
};

// Tells the player that their progress in the cloud needs a newer version of the game.
class UserSettingsIncompatibilityView : public GenericView {
public:
    void Members(MemberList& m) override { m("descriptionLabel", descriptionLabel_); }
    void Actions(ActionList& a) override;
    void Initialize(const std::string& currentVersion, const std::string& minVersion) const;
    Event<> UpdateGameClicked, CloseClicked;

private:
    Ref<Text> descriptionLabel_;  // with place-holders for the required version and this one
};

// Tells the player that their account has other progress in the cloud.
class UserSettingsSecondaryLoginView : public GenericView {
public:
    void Members(MemberList& m) override { m("description", description_); }
    void Actions(ActionList& a) override;
    void Initialize(const std::string& remoteAccountType) const;
    Event<> ShowDiffClicked;

private:
    Ref<Text> description_;  // with a place-holder for the kind of account
};

// Compares the local progress with that in the cloud.
class UserSettingsDiffView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const SettingsState& localChanges, const SettingsState& remoteChanges) const;
    Event<> CloseClicked, ConfirmClicked;

private:
    Ref<Text> localLabel_, remoteLabel_, keepLabel_, takeLabel_;
};

// Tells the player that the game must be opened again.
class ApplicationQuitView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> CloseClicked;
};
