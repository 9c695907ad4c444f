// Asks unhappy players for their opinion and sends it to customer support. The text is kept until
// the service has received it.
#pragma once
#include "AskForReviewFlows.h"
#include "PersistentDataHandler.h"
#include "foundation/events/event.h"
#include "support/talk/SentText.h"

struct ISynchronizationEvents;

namespace support {
struct ITextSubmitter;
struct IUser;
}  // namespace support

struct IFeedBackRunner {
    virtual ~IFeedBackRunner() = default;
    virtual Routine Run(ReviewResult reviewResult) = 0;
};

class FeedBackRunner final : public IFeedBackRunner {
public:
    FeedBackRunner(IAskForReviewFlowFactory& flowFactory, IPersistentDataHandler& persistentData,
                   const support::IUser& user, support::ITextSubmitter& texts,
                   ISynchronizationEvents& synchronization);
    Routine Run(ReviewResult reviewResult) override;

private:
    struct Opinion {
        std::string Text, Name;
        std::optional<support::SentText> Sent;

        void Members(MemberList& m) {
            m("text", Text);
            m("name", Name);
            m("sent", Sent);
        }
    };

    Routine AskForFeedback(bool dontAskAgain);
    void SubmitFeedbackMessage();
    Routine Submit(Opinion opinion);

    IAskForReviewFlowFactory& flowFactory_;
    IPersistentDataHandler& persistentData_;
    const support::IUser& user_;
    support::ITextSubmitter& submitter_;
    PlayerPrefsSignedString slot_{"AskForReview", "Opinion"};
    LocalStorageJSONObject<Opinion> storage_{slot_};
    bool isSubmitting_ = false;
    const Connection synchronized_, playerDeleted_;
};
