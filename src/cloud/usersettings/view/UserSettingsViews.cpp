#include "UserSettingsViews.h"

#include "foundation/text/format.h"
#include "ui/languages/L.h"

namespace {
// Two currencies have outdated names here. The English texts replace them with the current ones.
std::string CreateList(const SettingsState& state) {
    const std::pair<std::string, int> lines[] = {
        {L::Get("Level", "won"), state.Level}, {L::Get("Lives"), state.Lives},
        {L::Get("Gems"), state.GameCurrency},  {L::Get("Coins", "story"), state.StoryCurrency},
        {L::Get("Bombs"), state.Bomb},         {L::Get("Rockets"), state.Rocket},
        {L::Get("Magic"), state.Magic}};
    std::string list;
    for (const auto& [label, amount] : lines) list += Format("• {0}: {1}\n", label, amount);
    return list;
}
}  // namespace

void UserSettingsIncompatibilityView::Actions(ActionList& a) {
    a("InvokeUpdateGameClicked", [this] { UpdateGameClicked.Raise(); });
    a("InvokeClose", [this] { CloseClicked.Raise(); });
}
void UserSettingsIncompatibilityView::Initialize(const std::string& currentVersion,
                                                 const std::string& minVersion) const {
    descriptionLabel_->Set(Format(descriptionLabel_->Get(), minVersion, currentVersion));
}

void UserSettingsSecondaryLoginView::Actions(ActionList& a) {
    a("InvokeDiffClicked", [this] { ShowDiffClicked.Raise(); });
}
void UserSettingsSecondaryLoginView::Initialize(const std::string& remoteAccountType) const {
    description_->Set(Format(description_->Get(), remoteAccountType));
}

void UserSettingsDiffView::Members(MemberList& m) {
    m("localLabel", localLabel_);
    m("remoteLabel", remoteLabel_);
    m("keepLabel", keepLabel_, "With a place-holder for the level on this device");
    m("takeLabel", takeLabel_, "With a place-holder for the level in the cloud");
}
void UserSettingsDiffView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
    a("InvokeConfirm", [this] { ConfirmClicked.Raise(); });
}
void UserSettingsDiffView::Initialize(const SettingsState& localChanges,
                                      const SettingsState& remoteChanges) const {
    localLabel_->Set(CreateList(localChanges));
    remoteLabel_->Set(CreateList(remoteChanges));
    keepLabel_->Set(Format(keepLabel_->Get(), localChanges.NextLevel()));
    takeLabel_->Set(Format(takeLabel_->Get(), remoteChanges.NextLevel()));
}

void ApplicationQuitView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseClicked.Raise(); });
}
