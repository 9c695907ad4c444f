/*
 * Leads the player from comparing two saves to restoring one and closing the game.
 * ShowBackupDialogue shows both saves and waits for a choice, Restore asks for a confirmation, and
 * RestoreAndQuit replaces the document and ends the program. The views only fill labels and raise
 * events, while the routines wait for those events and decide what follows. The pending message
 * may change during a wait, so Restore looks it up again instead of trusting an earlier pointer.
 */
#include "BackupDialogues.h"

#include "BackupEvents.h"
#include "BackupStatusLogger.h"
#include "analytics/events/IAnalytics.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "support/talk/IConversationRequests.h"
#include "ui/languages/L.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/views/stack/ShowUntil.h"

namespace support {
void BackupDetailsRenderer::Members(MemberList& m) {
    m("title", title_);
    m("levelsTitle", levelsTitle_);
    m("levelsValue", levelsValue_);
    m("coinsTitle", coinsTitle_);
    m("coinsValue", coinsValue_);
}

void BackupDetailsRenderer::Render(std::string title, const BackupSummary& summary) const {
    title_->SetText(std::move(title));
    levelsTitle_->SetText(L::Get("Progress"));
    levelsValue_->SetText(std::to_string(summary.maxReachedLevel));
    coinsTitle_->SetText(L::Get("Coins"));
    coinsValue_->SetText(std::to_string(summary.coins));
}

// ---------------------------------------------------------------- views
void BackupDialogueView::Members(MemberList& m) {
    UIView::Members(m);
    m("currentUserSettings", currentUserSettings_);
    m("backedUpUserSettings", backedUpUserSettings_);
    m("backupDateLabel", backupDateLabel_);
}

void BackupDialogueView::Actions(ActionList& a) {
    // Apply is raised before the view closes, so that the waiting ShowBackupDialogue has its
    // answer by then. Closing the view in another way leaves that answer at false.
    a("Applied", [this] {
        Apply.Raise();
        Close(1);
    });
    UIView::Actions(a);
}

void BackupDialogueView::ShowBackupDetails(const BackupSummary& currentUserSetting,
                                           const BackupSummary& backedUpUserSetting,
                                           const std::string& backupDate) const {
    currentUserSettings_->Render(L::Get("Current"), currentUserSetting);
    backedUpUserSettings_->Render(L::Get("Cloud"), backedUpUserSetting);
    // The date is appended as it is, so the space before it has to come from the translated text.
    backupDateLabel_->SetText(L::Get("Backed up: ") + backupDate);
}

void BackupRestoreResultView::Members(MemberList& m) {
    UIView::Members(m);
    m("title", title_);
    m("message", message_);
}

void BackupRestoreResultView::Actions(ActionList& a) {
    // Only raises the event. Unlike Applied above, it doesn't close the view itself.
    a("Confirm", [this] { Confirmed.Raise(); });
    UIView::Actions(a);
}

void BackupRestoreResultView::Show(std::string title, std::string message) const {
    title_->SetText(std::move(title));
    message_->SetText(std::move(message));
}

// ---------------------------------------------------------------- restoring
static Routine ShowResult(ConversationsViewMediator* views, std::string title, std::string message,
                          EnumeratorResult<bool> isConfirmed) {
    const Ref<BackupRestoreResultView> view = views->Show<BackupRestoreResultView>();
    view->Show(std::move(title), std::move(message));
    const ViewAnswer<bool> confirmed{{view->Confirmed, true}};
    co_yield ConversationsViewMediator::WaitUntilAnswered(view, confirmed);
    // Stays false if the view goes away without Confirmed. Restore reads the value through its own
    // isConfirmed after the yield.
    isConfirmed.value = confirmed.ValueOr(false);
}

// This is a plain function that returns a routine, so the dismissal starts at the call, in the
// pool, and doesn't wait for the player to answer the dialogue. Without a message there is nothing
// to dismiss, and only the dialogue is shown.
static Routine ShowRestoreFailed(BackupDialogueServices s, const Message* message) {
    if (message) FiberCtrl::Pool().Run(s.conversationRequests.BackupDismissed(*message));
    return ShowResult(&s.viewMediator, L::Get("Restoring backup failed!"), "", {});
}

// Restores the document, stores the outcome and quits in a single frame, so that nothing that is
// still running can change what the next start finds.
static void RestoreAndQuit(const BackupDialogueServices& s, const Message& message) {
    // The outcome has to be stored before quitting, because BackupStatusLogger reports it at the
    // next start. The game also quits after a failed restore, and the failure is reported in the
    // same way.
    const bool success = s.backupRestorer.TryRestore(message.Backup->Data);
    s.backupStatusLogger.StoreStatus(success, message);
    Host::Current().Quit();
}

// Returns null both when no save is pending and when the pending one has no data. A pending
// message is expected to have its Backup set.
static const Message* FindUsableBackup(const BackupDialogueServices& s) {
    const Message* const message = s.conversations.GetPendingBackup();
    return message && !message->Backup->Data.empty() ? message : nullptr;
}

static Routine Restore(BackupDialogueServices s) {
    const Message* message = FindUsableBackup(s);
    if (!message) {
        // Asks for the pending message once more to tell the two cases apart: a save without data
        // is dismissed, while a missing one gives null and dismisses nothing.
        co_yield ShowRestoreFailed(s, s.conversations.GetPendingBackup());
        co_return;
    }
    // Logged when the player has chosen the save, before the confirmation, so the event doesn't
    // prove that the save was restored.
    s.analytics.LogEvent(BackupAppliedEvent(*message));
    const EnumeratorResult<bool> isConfirmed;
    co_yield ShowResult(&s.viewMediator, L::Get("Restoring!"),
                        L::Get("The application will now close. Please relaunch the application"),
                        isConfirmed);
    if (!isConfirmed) co_return;
    // The message may have gone or been replaced while the dialogue was open, and the old pointer
    // with it. If no usable save is left, the player is told so, and nothing is dismissed.
    message = FindUsableBackup(s);
    if (message)
        RestoreAndQuit(s, *message);
    else
        co_yield ShowRestoreFailed(s, nullptr);
}

// The services are taken by value, because the routine goes on after the call that created it. The
// objects they refer to must live until the dialogue is over.
Routine ShowBackupDialogue(BackupDialogueServices services) {
    const Message* const message = services.conversations.GetPendingBackup();
    if (!message) co_return;
    const Ref<BackupDialogueView> view = services.viewMediator.Show<BackupDialogueView>();
    view->ShowBackupDetails(
        services.backupDetailsProvider.GetCurrentUserSettingsDetails(),
        services.backupDetailsProvider.GetNewBackupSummary(message->Backup->Data),
        GetPrettyFormattedDate(*message->Backup));
    // The message isn't used after this wait. Restore finds it anew.
    const ViewAnswer<bool> applies{{view->Apply, true}};
    co_yield ConversationsViewMediator::WaitUntilAnswered(view, applies);
    if (applies.ValueOr(false)) co_yield Restore(services);
}
}  // namespace support
