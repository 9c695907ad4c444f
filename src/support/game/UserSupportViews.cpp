#include "UserSupportViews.h"

#include "cloud/prerequisites/IUrlCacher.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "support/dialogs/Dialogues.h"
#include "support/talk/GiftClaims.h"
#include "support/talk/IConversationRequests.h"
#include "support/talk/UnreadMessages.h"
#include "support/talk/User.h"
#include "ui/languages/L.h"
#include "ui/toolkit/views/SharedViewControllers.h"
#include "ui/views/stack/ShowUntil.h"

namespace support {
UserSupportViews::UserSupportViews(const UserSupportViewServices& services,
                                   IUIViewManager& viewManager)
    : services_(services),
      viewMediator_(viewManager),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect([this](const DeletedPlayer&) {
          const auto pictures =
              services_.urlCacherFactory.Create(ConversationView::pictureCacheName);
          for (const std::string& file : pictures->GetAllCached()) pictures->Delete(file);
      })) {}

// ---------------------------------------------------------------- the conversation
Routine UserSupportViews::ShowConversation() {
    return ConversationViewController::Run(
        std::make_shared<ConversationViewController>(ConversationScreenServices{
            services_.user, services_.conversations, services_.pushNotificationHandler,
            viewMediator_, services_.requests, *this, services_.urlCacherFactory}));
}

Routine UserSupportViews::ShowUserInformationInput() {
    const Ref<UserInformationInputView> view = viewMediator_.Show<UserInformationInputView>();
    ViewAnswer<std::string> name;
    name.AnswerWith(view->Submit);
    co_yield ConversationsViewMediator::WaitUntilAnswered(view, name);
    if (const std::string given = name.ValueOr(""); !given.empty()) services_.user.SetName(given);
}

Routine UserSupportViews::ShowBackupDialogue() {
    return support::ShowBackupDialogue({services_.conversations, viewMediator_, services_.requests,
                                        services_.backupRestorer, services_.backupDetailsProvider,
                                        services_.backupStatusLogger, services_.analytics});
}

Routine UserSupportViews::ShowImageUpload() {
    return support::ShowImageUpload({viewMediator_, *this, services_.imageSelector,
                                     services_.imageUploader, services_.requests, services_.user});
}

Routine UserSupportViews::ShowUrls(std::vector<std::string> urls) {
    const Ref<UrlsView> view = viewMediator_.Show<UrlsView>();
    view->ShowUrls(std::move(urls));
    const Connection clicked = view->OnUrlClicked.Connect(
        [](const std::string& url) { Host::Current().OpenAddress(url); });
    co_yield ConversationsViewMediator::WaitUntilClosed(view);
}

Routine UserSupportViews::ShowAlert(std::string message) {
    const Ref<AlertView> view = viewMediator_.Show<AlertView>();
    view->Show(std::move(message));
    co_yield ConversationsViewMediator::WaitUntilClosed(view);
}

// ---------------------------------------------------------------- the pop-up on the main screen
Routine UserSupportViews::ShowPopup() {
    co_yield GiveClaimedGifts({});  // claimed earlier, but the answer came late
    const int unread = services_.unreadMessages.GetNumberOfUnreadMessagesAvailableOnServer();
    if (unread == 0) co_return;
    co_yield ShowClaimEngagementRewards(std::string(MessageContext::FACEBOOK));
    if (services_.unreadMessages.HasMessageWithDifferentContext(MessageContext::FACEBOOK))
        co_yield ShowAvailableMessages();
    else
        FiberCtrl::Pool().Run(MarkRewardsAsRead(unread));
}

// Marks the rewards as read, unless new messages have arrived in the meantime, because the player
// would never see those.
Routine UserSupportViews::MarkRewardsAsRead(int unreadBefore) {
    const EnumeratorResult<bool> hasAnswer;
    co_yield services_.requests.CheckUnread(hasAnswer);
    if (hasAnswer &&
        services_.unreadMessages.GetNumberOfUnreadMessagesAvailableOnServer() <= unreadBefore)
        co_yield services_.requests.SetRead();
}

// The pop-up stays open below the conversation, and closes with it.
Routine UserSupportViews::ShowAvailableMessages() {
    const Ref<AvailableMessagesPopupView> view = viewMediator_.Show<AvailableMessagesPopupView>();
    const ViewAnswer<bool> opens{{view->ConversationSelected, true}};
    co_yield OnExit([view] {
        if (view) view->Close(0);
    });
    while (view && !view->IsClosing() && !opens()) co_yield NextStep;
    if (opens()) co_yield ShowConversation();
}

// ---------------------------------------------------------------- gifts
Routine UserSupportViews::GiveClaimedGifts(EnumeratorResult<bool> wereAny) {
    const ViewAnswer<bool> seen{{services_.conversations.AttachmentsClaimed, true}};
    wereAny.value = services_.claims.GiveClaimedGifts();
    while (wereAny.value && !seen()) co_yield NextStep;
}

Routine UserSupportViews::ClaimGifts(std::vector<Message> messages,
                                     EnumeratorResult<std::vector<std::string>> errors) {
    IUIView* const spinner = services_.spinners.ShowSpinnerView(L::Get("Please wait"));
    co_yield OnExit([this, spinner] { services_.spinners.CloseSpinnerView(spinner); });
    services_.claims.AddClaims(messages);
    co_yield services_.claims.SendClaims(errors);
}

Routine UserSupportViews::ClaimRewards(Ref<UIView> view, std::vector<Message> messages) {
    const EnumeratorResult<std::vector<std::string>> errors;
    co_yield ClaimGifts(std::move(messages), errors);
    if (view && services_.claims.HasClaimedGifts())
        co_yield dynamic_cast<ClaimEngagementRewardsView&>(*view).PlayVisualRewardEffect();
    const EnumeratorResult<bool> wereAny;
    co_yield GiveClaimedGifts(wereAny);
    if (!wereAny)
        co_yield ShowAlert(errors.value.empty() ? L::Get("Something went wrong")
                                                : errors.value.front());
}

Routine UserSupportViews::ShowClaimEngagementRewards(std::string context) {
    std::vector<Message> messages = services_.unreadMessages.GetMessagesWithContext(context);
    // Some may be claimed already: the program may have ended before they were marked as read.
    std::erase_if(messages, [this](const Message& one) {
        return services_.claims.FindClaimable(one).empty();
    });
    if (messages.empty()) co_return;
    const Ref<ClaimEngagementRewardsView> view = viewMediator_.Show<ClaimEngagementRewardsView>();
    view->Initialize(messages.front().GetTranslatedMessageBodyOrDefault());
    const ViewAnswer<bool> claims{{view->Claim, true}};
    co_yield OnExit([view] {
        if (view) view->Close(1);
    });
    while (view && !view->IsClosing() && !claims()) co_yield NextStep;
    if (claims()) co_yield ClaimRewards(Ref<UIView>(view), messages);
}
}  // namespace support
