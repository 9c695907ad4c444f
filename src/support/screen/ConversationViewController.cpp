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
    self->view_ = self->services_.viewMediator.Show<ConversationView>();
    self->view_->Init(self->services_.user, self->services_.urlCacherFactory);
    self->ConnectEvents();
    self->view_->RenderMessages(self->services_.conversations.GetConversation().Messages);
    self->Load();
    co_yield ConversationsViewMediator::WaitUntilClosed(self->view_);
    self->connections_.clear();
}

void ConversationViewController::ConnectEvents() {
    const auto hear = [this](auto& event, auto function) {
        connections_.push_back(event.Connect(std::move(function)));
    };
    hear(services_.conversations.Loaded, [this] { OnLoaded(); });
    hear(services_.requests.RequestsFailed, [this] { OnRequestsFailed(); });
    hear(services_.pushNotificationHandler.NotificationReceived, [this] { Load(); });
    hear(view_->SubmitMessage, [this](const std::string& text) { Submit(text); });
    hear(view_->AttachmentClicked, [this] { OfferGifts(); });
    const auto open = [](Routine screen) {
        FiberCtrl::Pool().Run(std::move(screen), StepOnce::Yes);
    };
    hear(view_->ImageSelectorClicked,
         [=, this] { open(services_.controllerFactory.ShowImageUpload()); });
    hear(view_->BackupClicked,
         [=, this] { open(services_.controllerFactory.ShowBackupDialogue()); });
    hear(view_->FileClicked,
         [](const FileAttachment& file) { Host::Current().OpenAddress(file.Url); });
    hear(view_->PictureClicked,
         [](const std::string& file) { Host::Current().OpenOwnAddress(FileAddress(file)); });
    hear(view_->MessageClicked, [=, this](const Message& message) {
        if (auto urls = ParseUrls(message.Body); !urls.empty())
            open(services_.controllerFactory.ShowUrls(std::move(urls)));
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
    Start(services_.requests.LoadMessages());
    Start(services_.requests.SetRead());
}

void ConversationViewController::OnLoaded() {
    OfferGifts();
    if (view_) view_->RenderMessages(services_.conversations.GetConversation().Messages);
}

// Shows one alert at a time, however many requests fail.
void ConversationViewController::OnRequestsFailed() {
    if (std::exchange(*isShowingAlert_, true)) return;
    const auto tell = [](IUserSupportViewControllerFactory* screens,
                         std::shared_ptr<bool> isShowing) -> Routine {
        co_yield screens->ShowAlert(GetConnectionErrorText());
        *isShowing = false;
    };
    FiberCtrl::Pool().Run(tell(&services_.controllerFactory, isShowingAlert_), StepOnce::Yes);
}

// ---------------------------------------------------------------- sending
// If the player's name is unknown, asks for it before sending the message.
void ConversationViewController::Submit(const std::string& text) {
    if (text.empty()) return;
    if (!services_.user.GetName().empty())
        return Start(Submit(services_, view_, std::string(Trim(text))));
    services_.user.SetStoredMessage(text);
    view_->HideKeyboard();
    FiberCtrl::Pool().Run(SubmitWithName(services_, view_), StepOnce::Yes);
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
    if (view) view->RestoreUnsentText();
}

// ---------------------------------------------------------------- gifts
// Doesn't ask twice at once, because the second time there would be nothing left to claim.
void ConversationViewController::OfferGifts() {
    const bool isAsking = claimView_ && !claimView_->IsClosing();
    if (isAsking || services_.conversations.GetConversation().GetUnclaimedAttachments().empty())
        return;
    claimView_ = services_.viewMediator.Show<ClaimView>();
    FiberCtrl::Pool().Run(Claim(services_, view_, claimView_), StepOnce::Yes);
}

Routine ConversationViewController::Claim(ConversationScreenServices s, Ref<ConversationView> view,
                                          Ref<ClaimView> question) {
    const ViewAnswer<bool> claims{{question->Claimed, true}};
    co_yield ConversationsViewMediator::WaitUntilAnswered(question, claims);
    if (claims.ValueOr(false)) co_yield ShowProgressAndExecute(view, s.requests.Claim());
}
}  // namespace support
