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
    : s_(services),
      viewMediator_(viewManager),
      playerLeft_(KorvanePlayerPrefs::PlayerLeft.Connect([this](const DeletedPlayer&) {
          const auto pictures = s_.urlCacherFactory.Create(ConversationView::pictureCache);
          for (const std::string& file : pictures->GetAllCached()) pictures->Delete(file);
      })) {}

// ---------------------------------------------------------------- the conversation
Routine UserSupportViews::ShowConversation() {
    return ConversationViewController::Run(std::make_shared<ConversationViewController>(
        ConversationScreenServices{s_.user, s_.conversations, s_.pushNotificationHandler,
                                   viewMediator_, s_.requests, *this, s_.urlCacherFactory}));
}

Routine UserSupportViews::ShowUserInformationInput() {
    const Ref<UserInformationInputView> view = viewMediator_.Show<UserInformationInputView>();
    ViewAnswer<std::string> name;
    name.Take(view->Submit);
    co_yield ConversationsViewMediator::UntilAnswered(view, name);
    if (const std::string given = name.Or(""); !given.empty()) s_.user.SetName(given);
}

Routine UserSupportViews::ShowBackupDialogue() {
    return support::ShowBackupDialogue({s_.conversations, viewMediator_, s_.requests,
                                        s_.backupRestorer, s_.backupDetailsProvider,
                                        s_.backupStatusLogger, s_.analytics});
}

Routine UserSupportViews::ShowImageUpload() {
    return support::ShowImageUpload(
        {viewMediator_, *this, s_.imageSelector, s_.imageUploader, s_.requests, s_.user});
}

Routine UserSupportViews::ShowUrls(std::vector<std::string> urls) {
    const Ref<UrlsView> view = viewMediator_.Show<UrlsView>();
    view->ShowUrls(std::move(urls));
    const Connection clicked = view->OnUrlClicked.Connect(
        [](const std::string& url) { Host::Current().OpenAddress(url); });
    co_yield ConversationsViewMediator::UntilClosed(view);
}

Routine UserSupportViews::ShowAlert(std::string message) {
    const Ref<AlertView> view = viewMediator_.Show<AlertView>();
    view->Show(std::move(message));
    co_yield ConversationsViewMediator::UntilClosed(view);
}

// ---------------------------------------------------------------- the pop-up on the main screen
Routine UserSupportViews::ShowPopup() {
    co_yield TakeGifts({});  // claimed earlier, but the answer came late
    const int unread = s_.unreadMessages.GetNumberOfUnreadMessagesAvailableOnServer();
    if (unread == 0) co_return;
    co_yield ShowClaimEngagementRewards(std::string(MessageContext::FACEBOOK));
    if (s_.unreadMessages.HasMessageWithDifferentContext(MessageContext::FACEBOOK))
        co_yield ShowAvailableMessages();
    else
        FiberCtrl::Pool().Run(SetRewardsRead(unread));
}

// Marks the rewards as read, unless new messages have arrived in the meantime, because the player
// would never see those.
Routine UserSupportViews::SetRewardsRead(int unreadBefore) {
    const EnumeratorResult<bool> hasAnswer;
    co_yield s_.requests.CheckUnread(hasAnswer);
    if (hasAnswer && s_.unreadMessages.GetNumberOfUnreadMessagesAvailableOnServer() <= unreadBefore)
        co_yield s_.requests.SetRead();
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
Routine UserSupportViews::TakeGifts(EnumeratorResult<bool> wereAny) {
    const ViewAnswer<bool> seen{{s_.conversations.AttachmentsClaimed, true}};
    wereAny.value = s_.claims.Take();
    while (wereAny.value && !seen()) co_yield NextStep;
}

Routine UserSupportViews::AskForGifts(std::vector<Message> messages,
                                      EnumeratorResult<std::vector<std::string>> errors) {
    IUIView* const spinner = s_.spinners.ShowSpinnerView("");
    co_yield OnExit([this, spinner] { s_.spinners.CloseSpinnerView(spinner); });
    s_.claims.Note(messages);
    co_yield s_.claims.Ask(errors);
}

Routine UserSupportViews::ClaimRewards(Ref<UIView> view, std::vector<Message> messages) {
    const EnumeratorResult<std::vector<std::string>> errors;
    co_yield AskForGifts(std::move(messages), errors);
    if (view && s_.claims.HasAnswers())
        co_yield dynamic_cast<ClaimEngagementRewardsView&>(*view).PlayVisualRewardEffect();
    const EnumeratorResult<bool> wereAny;
    co_yield TakeGifts(wereAny);
    if (!wereAny)
        co_yield ShowAlert(errors.value.empty() ? L::Get("Something went wrong")
                                                : errors.value.front());
}

Routine UserSupportViews::ShowClaimEngagementRewards(std::string context) {
    std::vector<Message> messages = s_.unreadMessages.GetMessagesWithContext(context);
    // Some may be claimed already: the program may have ended before they were marked as read.
    std::erase_if(messages, [this](const Message& one) { return s_.claims.FindOpen(one).empty(); });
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
