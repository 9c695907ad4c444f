#include "SupportNavigation.h"

#include "engine/canvas/button.h"
#include "engine/host/facts.h"
#include "engine/input/input.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "mainflow/settings/SettingsFlow.h"
#include "rewards/core/RewardView.h"
#include "support/backups/BackupDialogues.h"
#include "support/dialogs/Dialogues.h"
#include "support/pictures/ImageUpload.h"
#include "support/pictures/PicturePickerView.h"
#include "support/screen/ConversationView.h"
#include "support/talk/Message.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/views/stack/IViewStack.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace support {
namespace {
template <class View> View* AsView(IView& view) { return dynamic_cast<View*>(&view); }

std::string PressOrClose(SupportNavigation& navigation, std::string press) {
    return std::exchange(navigation.isDone, true) ? "Close" : press;
}

// Returns "Close" for SupportTask::Claim, because gifts are offered in a view of their own.
std::string FindDeskButton(SupportNavigation& navigation) {
    navigation.hasReachedDesk = true;
    switch (navigation.task) {
        case SupportTask::Write: return PressOrClose(navigation, "Reply");
        case SupportTask::SendPicture: return PressOrClose(navigation, "Picture");
        case SupportTask::Restore: return PressOrClose(navigation, "Pending");
        case SupportTask::Claim: break;
    }
    return "Close";
}

// Goes up until the folder contains the picture, then down to it.
std::string FindPickerButton(PicturePickerView& picker, SupportNavigation& navigation) {
    const fs::path way = fs::path(navigation.text).lexically_relative(picker.Folder());
    const std::string next = way.begin() == way.end() ? "" : way.begin()->string();
    if (next == "..") return "Up";
    for (const std::string& name : {next, std::string("More")})
        for (const Node* const node : picker.Root().FindNodes(name))
            if (node->Active()) return name;
    navigation.errorMessage = "That file isn't a picture, or it is in a hidden folder";
    return "Close";
}

std::string FindPreviewButton(IView& view, SupportNavigation& navigation) {
    for (const char* const name : {"Select", "Upload"})
        for (const Node* const node : view.Root().FindNodes(name))
            if (node->Active() && navigation.errorMessage.empty()) return name;
    return "Close";
}

std::string FindQuestionButton(IView& view, SupportNavigation& navigation) {
    if (AsView<ClaimView>(view))
        return navigation.task == SupportTask::Claim ? navigation.isDone = true, "Claim" : "Close";
    if (AsView<ClaimEngagementRewardsView>(view)) return "Claim";
    if (AsView<ImageUploadPreviewView>(view)) return FindPreviewButton(view, navigation);
    if (auto* const picker = AsView<PicturePickerView>(view))
        return FindPickerButton(*picker, navigation);
    if (AsView<BackupDialogueView>(view)) return "Apply";
    if (AsView<BackupRestoreResultView>(view)) return "Confirm";
    if (const auto* const alert = AsView<AlertView>(view))
        navigation.errorMessage = alert->Message();
    return dynamic_cast<UIView*>(&view) ? "Close" : "";
}

// Returns the name of the button to press in this view, or "" if the navigation is over.
std::string FindNextButton(IView& view, SupportNavigation& navigation) {
    if (AsView<SettingsView>(view)) return navigation.hasReachedDesk ? "Close" : "Support";
    if (AsView<ConversationView>(view)) return FindDeskButton(navigation);
    const bool isMainScreen = view.Root().FindBelow<SettingsButton>();
    if (isMainScreen) return navigation.hasReachedDesk ? "" : "Settings";
    return FindQuestionButton(view, navigation);
}

bool PressButton(IView& view, const std::string& name) {
    for (Node* const node : view.Root().FindNodes(name)) {
        if (!node->Active()) continue;
        if (auto* const button = node->Find<Button>()) return button->Press(), true;
        if (auto* const button = node->Find<UIButton>()) return button->FireEvent(), true;
    }
    return false;
}

// Types the message, or "Ida" if asked for a name. Text that is already in the message field stays.
void Type(const IView& view, const SupportNavigation& navigation, const KeyboardHandler& keyboard) {
    const bool isReply = dynamic_cast<const ConversationView*>(&view);
    input.Type((isReply && !keyboard.GetInput().empty() ? "\n" : "") +
               (isReply ? navigation.text : "Ida"));
}
}  // namespace

Routine Navigate(Commands* commands, const IViewStack* viewStack,
                 std::shared_ptr<SupportNavigation> navigation) {
    while (true) {
        co_yield RunningWork::WaitUntilIdle();
        IView* const view = viewStack->ForemostView();
        if (!view) continue;
        if (auto* const reward = AsView<RewardView>(*view)) {
            reward->InvokeOpenClicked();
            continue;
        }
        const auto* const keyboard = view->Root().FindBelow<KeyboardHandler>();
        if (keyboard && keyboard->IsShown()) {
            Type(*view, *navigation, *keyboard);
            co_yield NextStep;
            co_yield commands->Run("Input.Key Return");
            continue;
        }
        const std::string next = FindNextButton(*view, *navigation);
        if (next.empty()) co_return;
        if (!PressButton(*view, next)) PressButton(*view, "Close");
    }
}
}  // namespace support
