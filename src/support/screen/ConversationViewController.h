// One visit to the conversation: loads it, sends what the player writes, and opens attachments.
#pragma once
#include "ConversationView.h"
#include "support/talk/IConversations.h"

struct IUrlCacherFactory;

namespace support {
class ClaimView;
class ConversationsViewMediator;
struct IConversationRequests;
struct IPushNotificationHandler;
struct IUserSupportViewControllerFactory;

struct ConversationScreenServices {
    IUser& user;
    IConversations& conversations;
    IPushNotificationHandler& pushNotificationHandler;
    ConversationsViewMediator& viewMediator;
    IConversationRequests& requests;
    IUserSupportViewControllerFactory& controllerFactory;
    IUrlCacherFactory& urlCacherFactory;
};

class ConversationViewController {
public:
    explicit ConversationViewController(const ConversationScreenServices& services)
        : services_(services) {}
    // Ends when the player leaves. Requests that were started go on.
    static Routine Run(std::shared_ptr<ConversationViewController> self);

private:
    void ConnectEvents();
    void Load();
    void Start(Routine request) const;
    void OnLoaded();
    void OnRequestsFailed();
    void Submit(const std::string& text);
    void OfferGifts();
    static Routine SubmitWithName(ConversationScreenServices s, Ref<ConversationView> view);
    static Routine Submit(ConversationScreenServices s, Ref<ConversationView> view,
                          std::string text);
    static Routine Claim(ConversationScreenServices s, Ref<ConversationView> view,
                         Ref<ClaimView> question);

    const ConversationScreenServices services_;
    Ref<ConversationView> view_;
    Ref<ClaimView> claimView_;
    std::shared_ptr<bool> isShowingAlert_ = std::make_shared<bool>(false);
    std::vector<Connection> connections_;
};
}  // namespace support
