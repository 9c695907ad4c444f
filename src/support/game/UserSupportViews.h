// Shows the screens of customer support, and gives each of them the services that it needs.
#pragma once
#include "support/backups/BackupDialogues.h"
#include "support/pictures/ImageUpload.h"
#include "support/screen/ConversationViewController.h"
#include "support/talk/IUserSupportViewControllerFactory.h"

namespace ZenthraUi {
struct ISpinnerViewController;
}

namespace support {
class GiftClaims;
struct IImageSelector;
struct IImageUploader;
struct IUnreadMessages;

struct UserSupportViewServices {
    IUser& user;
    IConversations& conversations;
    IUnreadMessages& unreadMessages;
    GiftClaims& claims;
    IConversationRequests& requests;
    IPushNotificationHandler& pushNotificationHandler;
    IUserSupportBackupRestorer& backupRestorer;
    const IUserSupportBackupDetailsProvider& backupDetailsProvider;
    BackupStatusLogger& backupStatusLogger;
    IImageSelector& imageSelector;
    IImageUploader& imageUploader;
    IUrlCacherFactory& urlCacherFactory;
    IAnalytics& analytics;
    ZenthraUi::ISpinnerViewController& spinners;
};

class UserSupportViews final : public IUserSupportViewControllerFactory {
public:
    UserSupportViews(const UserSupportViewServices& services, IUIViewManager& viewManager);

    Routine ShowConversation() override;
    Routine ShowUserInformationInput() override;
    Routine ShowAvailableMessages() override;
    Routine ShowClaimEngagementRewards(std::string context) override;
    Routine ShowPopup() override;
    Routine ShowBackupDialogue() override;
    Routine ShowImageUpload() override;
    Routine ShowUrls(std::vector<std::string> urls) override;
    Routine ShowAlert(std::string message) override;

private:
    Routine MarkRewardsAsRead(int unreadBefore);
    Routine ClaimRewards(Ref<UIView> view, std::vector<Message> messages);
    Routine ClaimGifts(std::vector<Message> messages,
                       EnumeratorResult<std::vector<std::string>> errors);
    Routine GiveClaimedGifts(EnumeratorResult<bool> wereAny);

    const UserSupportViewServices services_;
    ConversationsViewMediator viewMediator_;
    const Connection playerDeleted_;
};
}  // namespace support
