#include "AttachmentsListener.h"
#include "ClientMessageMetaData.h"
#include "GiftLooks.h"
#include "PushNotificationsHandler.h"
#include "SupportCommands.h"
#include "SupportedAttachmentsSystem.h"
#include "UserSupportIntegration.h"
#include "boot/di/Container.h"
#include "economy/purchases/IStore.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "support/talk/GiftClaims.h"
#include "support/talk/UnreadMessages.h"

using namespace support;

static void RegisterAttachments(Container& c) {
    c.AddClass<AttachmentsListener, ::IUser, IGameItemAttachmentsListener,
               IMainProgressionAttachmentListener, IEpisodeProgressionAttachmentListener,
               ISeasonPassSupportedAttachmentConsumer>("AttachmentsListener")
        .As<IAttachmentsListener>();
    c.AddClass<ClientMessageMetaDataProvider, IUserSettings, ::IUser, IDeviceTier>(
         "ClientMessageMetaDataProvider")
        .As<IClientMessageMetaDataProvider>();
    constexpr auto attachments = "SupportedAttachmentsSystem";
    c.Add<SupportedAttachmentsSystem, IGameItemSupportedAttachments,
          IMainProgressionSupportedGameItems, IEpisodeProgressionSupportedGameItems,
          ISeasonPassSupportedAttachments>(attachments);
    c.Provides(attachments, &SupportedAttachmentsSystem::supportedAttachments)
        .As<ISupportedAttachments>();
    c.AddClass<GiftLooks, IGameItemVisualsFactoryRegistry, IRewardIconFactoryRegistry>("GiftLooks");
}

void RegisterUserSupport(Container& c) {
    RegisterAttachments(c);
    c.AddClass<PushNotificationsHandler, IPushNotification>("PushNotificationsHandler")
        .As<IPushNotificationHandler>();
    c.AddClass<UserSupportViewServices, support::IUser, IConversations, IUnreadMessages, GiftClaims,
               IConversationRequests, IPushNotificationHandler, IUserSupportBackupRestorer,
               IUserSupportBackupDetailsProvider, BackupStatusLogger, IImageSelector,
               IImageUploader, IUrlCacherFactory, IAnalytics, ZenthraUi::ISpinnerViewController>(
         "UserSupportViewServices")
        .As<UserSupportViewServices>();
    c.AddClass<UserSupportViews, UserSupportViewServices, IUIViewManager>("UserSupportViews")
        .As<IUserSupportViewControllerFactory>();
    c.AddClass<UserSupportIntegration, IUserSupportViewControllerFactory, IConversations,
               IUnreadMessages, IPlacementRunnableRegistry>("UserSupportIntegrationBuilder")
        .As<UserSupportIntegration>();
    c.AddClass<SupportCommandServices, Commands, IViewStack, support::IUser, IConversations,
               SupportCloud, UserSupportIntegration, ISupportedAttachments>(
         "SupportCommandServices")
        .As<SupportCommandServices>();
    c.AddClass<SupportCommands, SupportCommandServices>("SupportCommands");
}

void RegisterUserSupportClasses() {
    RegisterComponent<UserSupportButton>("UserSupportButton");
    RegisterComponent<UnreadMessagesWidget>("UnreadMessagesWidget");
    RegisterComponent<MessagesBadgeBehaviour>("MessagesBadgeBehaviour");
    RegisterData<IconCollection>(GiftLooks::icons);
}
