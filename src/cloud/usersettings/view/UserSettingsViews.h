// What players are told and asked about their progress in the cloud.
#pragma once
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

// What a player has, for a comparison.
struct SettingsState {
    int GameCurrency = 0, StoryCurrency = 0, Level = 0, Bomb = 0, Rocket = 0, Magic = 0, Lives = 0;
};

// The progress there was made by a newer game.
class UserSettingsIncompatibilityView : public GenericView {
public:
    void Members(MemberList& m) override { m("descriptionLabel", descriptionLabel_); }
    void Actions(ActionList& a) override;
    void Initialize(const std::string& currentVersion, const std::string& minVersion) const;
    Event<> UpdateGameClicked, CloseClicked;

private:
    Ref<Text> descriptionLabel_;  // with places for the version that is needed, and for this one
};

// Whoever has signed in has other progress there.
class UserSettingsSecondaryLoginView : public GenericView {
public:
    void Members(MemberList& m) override { m("description", description_); }
    void Actions(ActionList& a) override;
    void Initialize(const std::string& remoteAccountType) const;
    Event<> ShowDiffClicked;

private:
    Ref<Text> description_;  // with a place for the kind of account
};

// Both side by side.
class UserSettingsDiffView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const SettingsState& localChanges, const SettingsState& remoteChanges) const;
    Event<> CloseClicked, ConfirmClicked;

private:
    Ref<Text> localLabel_, remoteLabel_;
};

// The game has to be opened again.
class ApplicationQuitView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> CloseClicked;
};
