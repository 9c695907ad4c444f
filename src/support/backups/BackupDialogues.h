// Lets the player compare an older save with the current one, and go back to it.
#pragma once
#include "BackupSupport.h"
#include "engine/node/template_path.h"
#include "support/dialogs/ConversationsViewMediator.h"
#include "support/talk/IConversations.h"

class UILabel;
struct IAnalytics;

namespace support {
class BackupStatusLogger;
struct IConversationRequests;

class BackupDetailsRenderer : public Component {
public:
    void Members(MemberList& m) override;
    void Render(std::string title, const BackupSummary& summary) const;

private:
    Ref<UILabel> title_, levelsTitle_, levelsValue_, coinsTitle_, coinsValue_;
};

class BackupDialogueView : public UIView {
public:
    static constexpr auto name = "BackupDialogueView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void ShowBackupDetails(const BackupSummary& currentUserSetting,
                           const BackupSummary& backedUpUserSetting,
                           const std::string& backupDate) const;
    Event<> Apply;

private:
    Ref<BackupDetailsRenderer> currentUserSettings_, backedUpUserSettings_;
    Ref<UILabel> backupDateLabel_;
};

// Tells the player that the game will close now, or that restoring has failed.
class BackupRestoreResultView : public UIView {
public:
    static constexpr auto name = "BackupRestoreResultView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Show(std::string title, std::string message) const;
    Event<> Confirmed;

private:
    Ref<UILabel> title_, message_;
};

struct BackupDialogueServices {
    IConversations& conversations;
    ConversationsViewMediator& viewMediator;
    IConversationRequests& conversationRequests;
    IUserSupportBackupRestorer& backupRestorer;
    const IUserSupportBackupDetailsProvider& backupDetailsProvider;
    BackupStatusLogger& backupStatusLogger;
    IAnalytics& analytics;
};

// Shows the latest save that support has offered. Does nothing if there is none any more.
Routine ShowBackupDialogue(BackupDialogueServices services);
}  // namespace support
