// Shows the messages that people write to each other. The newest slip is always at the same height,
// and pushes the others up until they disappear.
#pragma once
#include "StoryTextMessageUI.h"
#include "engine/node/template_path.h"
#include "ui/views/canvas/ICanvasViewAnimation.h"
#include "ui/views/stack/GenericView.h"

class StoryTextMessageView final : public GenericView, public IViewAnimation {
public:
    static constexpr const char* path = "StoryTextMessages/StoryTextMessagesView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "OnTapToContinue"
    bool AwaitsAnswer() const override { return waitingForContinueTap_; }

    void SetLayout(StoryTextMessagePosition position);
    // Translates the name and the text. The routine must not outlive the view.
    Routine AddMessage(std::string character, std::string messageBody,
                       StoryTextMessageType messageType, bool waitForTap);
    void OnTapToContinue() { waitingForContinueTap_ = false; }
    void OnSkip() { waitingForContinueTap_ = mayWaitForTap_ = false; }

    Routine AnimateIn() override;
    Routine AnimateOut() override;

private:
    StoryTextMessageUI& Add(const std::string& character, const std::string& messageBody,
                            StoryTextMessageType messageType);
    Routine ScrollMessages(float toHeight);
    Routine RemoveTopMessages();
    Routine Hide(const std::function<bool(const StoryTextMessageUI&)>& isMeant);
    void EnableContinueButton(bool enabled);

    TemplatePath messageTemplate_;
    Ref<Node> messagesPivot_;  // contains all slips
    Ref<Node> maxMessageHeight_, messagesLeftPosition_, messagesRightPosition_;
    Ref<Node> tapToContinueText_, continueButton_;
    Curve moveMessagesUpCurve_;
    float messageSpacing_ = 5;

    std::vector<Ref<StoryTextMessageUI>> messages_;  // including hidden ones
    float messagesOffset_ = 0;  // the total height of all messages and the gaps below them
    bool waitingForContinueTap_ = false;
    bool mayWaitForTap_ = false;  // wait for a tap once the newest message is visible
};
