#include "ConversationViewController.h"

#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/links.h"
#include "foundation/text/strings.h"
#include "support/dialogs/ConversationsViewMediator.h"
#include "support/dialogs/Dialogues.h"
#include "support/talk/IConversationRequests.h"
#include "support/talk/IPushNotificationHandler.h"
#include "support/talk/IUserSupportViewControllerFactory.h"
#include "support/talk/SupportCloud.h"
#include "support/talk/UrlsTextParser.h"
#include "support/talk/User.h"
#include "ui/views/stack/ShowUntil.h"

namespace support {
Routine ConversationViewController::Run(std::shared_ptr<ConversationViewController> self) {
    self->view_ = self->s_.viewMediator.Show<ConversationView>();
    self->view_->Init(self->s_.user, self->s_.urlCacherFactory);
    self->Listen();
    self->view_->RenderMessages(self->s_.conversations.GetConversation().Messages);
    self->Load();
    co_yield ConversationsViewMediator::UntilClosed(self->view_);
    self->heard_.clear();
}

void ConversationViewController::Listen() {
    const auto hear = [this](auto& event, auto function) {
        heard_.push_back(event.Connect(std::move(function)));
    };
    hear(s_.conversations.Loaded, [this] { OnLoaded(); });
    hear(s_.requests.RequestsFailed, [this] { OnRequestsFailed(); });
    hear(s_.pushNotificationHandler.NotificationReceived, [this] { Load(); });
    hear(view_->SubmitMessage, [this](const std::string& text) { Submit(text); });
    hear(view_->AttachmentClicked, [this] { OfferGifts(); });
    const auto open = [](Routine screen) {
        FiberCtrl::Pool().Run(std::move(screen), StepOnce::Yes);
    };
    hear(view_->ImageSelectorClicked, [=, this] { open(s_.controllerFactory.ShowImageUpload()); });
    hear(view_->BackupClicked, [=, this] { open(s_.controllerFactory.ShowBackupDialogue()); });
    hear(view_->FileClicked,
         [](const FileAttachment& file) { Host::Current().OpenAddress(file.Url); });
    hear(view_->PictureClicked,
         [](const std::string& file) { Host::Current().OpenOwnAddress(FileAddress(file)); });
    hear(view_->MessageClicked, [=, this](const Message& message) {
        if (auto urls = ParseUrls(message.Body); !urls.empty())
            open(s_.controllerFactory.ShowUrls(std::move(urls)));
    });
}

// ---------------------------------------------------------------- requests
static Routine ShowProgressAndExecute(Ref<ConversationView> view, Routine request) {
    if (view) view->ShowLoadingIndicator();
    co_yield OnExit([view] {
        if (view) view->HideLoadingIndicator();
    });
    co_yield std::move(request);
}

void ConversationViewController::Start(Routine request) const {
    FiberCtrl::Pool().Run(ShowProgressAndExecute(view_, std::move(request)));
}

void ConversationViewController::Load() {
    Start(s_.requests.LoadMessages());
    Start(s_.requests.SetRead());
}

void ConversationViewController::OnLoaded() {
    OfferGifts();
    if (view_) view_->RenderMessages(s_.conversations.GetConversation().Messages);
}

// Shows one alert at a time, however many requests fail.
void ConversationViewController::OnRequestsFailed() {
    if (std::exchange(*isShowingAlert_, true)) return;
    const auto tell = [](IUserSupportViewControllerFactory* screens,
                         std::shared_ptr<bool> isShowing) -> Routine {
        co_yield screens->ShowAlert(NobodyCanBeReached());
        *isShowing = false;
    };
    FiberCtrl::Pool().Run(tell(&s_.controllerFactory, isShowingAlert_), StepOnce::Yes);
}

// ---------------------------------------------------------------- sending
// Asks for the player's name before sending the first message.
void ConversationViewController::Submit(const std::string& text) {
    if (text.empty()) return;
    if (!s_.user.GetName().empty()) return Start(Submit(s_, view_, std::string(Trim(text))));
    s_.user.SetStoredMessage(text);
    view_->HideKeyboard();
    FiberCtrl::Pool().Run(SubmitWithName(s_, view_), StepOnce::Yes);
}

Routine ConversationViewController::SubmitWithName(ConversationScreenServices s,
                                                   Ref<ConversationView> view) {
    co_yield s.controllerFactory.ShowUserInformationInput();
    if (!s.user.GetName().empty())
        co_yield ShowProgressAndExecute(view, Submit(s, view, s.user.GetStoredMessage()));
}

Routine ConversationViewController::Submit(ConversationScreenServices s, Ref<ConversationView> view,
                                           std::string text) {
    co_yield s.requests.SubmitMessage(std::move(text));
    if (view) view->ShowUnsentReply();
}

// ---------------------------------------------------------------- gifts
// Doesn't ask twice at once, because the second time there would be nothing left to claim.
void ConversationViewController::OfferGifts() {
    const bool isAsking = claimView_ && !claimView_->IsClosing();
    if (isAsking || s_.conversations.GetConversation().GetUnclaimedAttachments().empty()) return;
    claimView_ = s_.viewMediator.Show<ClaimView>();
    FiberCtrl::Pool().Run(Claim(s_, view_, claimView_), StepOnce::Yes);
}

Routine ConversationViewController::Claim(ConversationScreenServices s, Ref<ConversationView> view,
                                          Ref<ClaimView> question) {
    const ViewAnswer<bool> claims{{question->Claimed, true}};
    co_yield ConversationsViewMediator::UntilAnswered(question, claims);
    if (claims.Or(false)) co_yield ShowProgressAndExecute(view, s.requests.Claim());
}
}  // namespace support
