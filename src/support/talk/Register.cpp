#include "UserSupportSystem.h"
#include "boot/di/Container.h"

void RegisterSupportTalk(Container& c) {
    using support::UserSupportSystem;
    constexpr auto system = "UserSupportSystemBuilder";
    c.Add<UserSupportSystem, support::IAttachmentsListener, support::IClientMessageMetaDataProvider,
          ISupportedAttachments, IRequestFactory, IAccount, ICloudSynchronizer, IInstallId,
          ISystemInfo, ILocalDataCache, support::IPushNotificationHandler>(system);
    c.Gives(system, &UserSupportSystem::user).As<support::IUser>();
    c.Gives(system, &UserSupportSystem::conversations).As<support::IConversations>();
    c.Gives(system, &UserSupportSystem::unreadMessages).As<support::IUnreadMessages>();
    c.Gives(system, &UserSupportSystem::cloud);
    c.Gives(system, &UserSupportSystem::claims);
    c.Gives(system, &UserSupportSystem::requests)
        .As<support::IConversationRequests, support::ITextSubmitter>();
}
