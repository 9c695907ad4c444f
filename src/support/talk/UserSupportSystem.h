// The conversation with customer support, without its screens.
#pragma once
#include "ConversationRequests.h"
#include "Conversations.h"
#include "GiftClaims.h"
#include "IPushNotificationHandler.h"
#include "MessageMetaData.h"
#include "SupportedAttachments.h"
#include "UnreadMessages.h"
#include "User.h"
#include "UserSupportSynchronizer.h"

namespace support {
class UserSupportSystem {
public:
    // Longer names are cut off, so content/UserSupport/UserInformationInputView.json has the same
    // limit.
    static constexpr int maxUserNameLength = 50;

    UserSupportSystem(IAttachmentsListener& attachmentsListener,
                      const IClientMessageMetaDataProvider& clientMetaData,
                      const ISupportedAttachments& clientAttachments,
                      IRequestFactory& requestFactory, IAccount& account,
                      ICloudSynchronizer& cloudSynchronizer, const IInstallId& installId,
                      const ISystemInfo& systemInfo, const ILocalDataCache& player,
                      IPushNotificationHandler& pushNotificationHandler)
        : user(account, maxUserNameLength),
          supportedAttachments_(clientAttachments),
          conversations(attachmentsListener, supportedAttachments_),
          cloud(requestFactory, conversations, unreadMessages),
          claims(cloud, conversations, player),
          synchronizer_(cloud, claims, cloudSynchronizer, pushNotificationHandler),
          messageMetaData_(clientMetaData, account, installId, systemInfo),
          requests(cloud, conversations, user, messageMetaData_, claims) {}

    User user;

private:
    DefaultSupportedAttachments supportedAttachments_;

public:
    Conversations conversations;
    UnreadMessages unreadMessages;
    SupportCloud cloud;
    GiftClaims claims;

private:
    UserSupportSynchronizer synchronizer_;
    MessageMetaData messageMetaData_;

public:
    ConversationRequests requests;

private:
    const Connection playerDeleted_ =
        KorvanePlayerPrefs::PlayerDeleted.Connect([this](const DeletedPlayer& player) {
            user.DeleteData(player.externalId);
            conversations.Clear();
            unreadMessages.SetNewMessagesAvailable({});
        });
};
}  // namespace support
